import Ionicons from '@expo/vector-icons/Ionicons';
import { Image } from 'expo-image';
import { useState } from 'react';
import { View } from 'react-native';
import { AppText } from '../kit/AppText';
import { Colors } from '../theme/colors';
import { nokaPalette } from '../theme/nokaPalette';

interface HeaderAvatarProps {
  /** The picture's full address. Give it as the key too, so that a new address is tried afresh. */
  uri?: string;
  userName: string;
  isGuest: boolean;
  isLight: boolean;
}

/** The learner's picture, or an initial when there is none or it does not load. */
export function HeaderAvatar({ uri, userName, isGuest, isLight }: HeaderAvatarProps) {
  const [hasFailed, setHasFailed] = useState(false);
  if (uri && !hasFailed) {
    return (
      <Image
        testID="avatar-picture"
        source={{ uri }}
        contentFit="cover"
        onError={() => setHasFailed(true)}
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
