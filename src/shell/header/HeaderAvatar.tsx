import Ionicons from '@expo/vector-icons/Ionicons';
import { Image } from 'expo-image';
import { View } from 'react-native';
import { AppText } from '../kit/AppText';
import { usePicture } from '../kit/usePicture';
import { Colors } from '../theme/colors';
import { nokaPalette } from '../theme/nokaPalette';

interface HeaderAvatarProps {
  /** Of the picture: an object-store key or a full address. */
  source?: string | null;
  userName: string;
  isGuest: boolean;
  isLight: boolean;
}

/** The learner's picture, or an initial when there is none or it does not load. */
export function HeaderAvatar({ source, userName, isGuest, isLight }: HeaderAvatarProps) {
  const picture = usePicture(source);
  if (picture) {
    return (
      <Image
        testID="avatar-picture"
        source={{ uri: picture.uri }}
        contentFit="cover"
        onError={picture.onError}
        style={{
          width: 40,
          height: 40,
          borderRadius: 20,
          borderWidth: 1,
          borderColor: isLight ? '#e2e8f0' : 'rgba(255, 255, 255, 0.15)',
        }}
      />
    );
  }
  return (
    <View
      className={`size-10 items-center justify-center rounded-full border ${
        isLight ? 'border-noka-primary/25 bg-noka-primary/10' : 'border-white/10 bg-noka-primary/20'
      }`}
    >
      {isGuest ? (
        <Ionicons
          name="person"
          size={18}
          color={isLight ? nokaPalette.shared.primary : Colors.noka.text.primary.dark}
        />
      ) : (
        <AppText
          className={`text-center text-sm font-semibold ${isLight ? 'text-[#0a1628]' : 'text-white'}`}
          maxFontSizeMultiplier={1}
        >
          {firstCharacter(userName).toLocaleUpperCase()}
        </AppText>
      )}
    </View>
  );
}

const firstCharacter = (text: string): string => [...text.trim()][0] ?? '';
