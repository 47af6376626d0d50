/*
 * Draws one button for each accent, side by side and equally wide, and speaks the word in the
 * accent that was pressed.
 */
import Volume2 from 'lucide-react-native/icons/volume-2';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { speakWord } from '@/core/speech/speakWord';
import { MainButton } from '@/shell/kit/MainButton';

/**
 * The order here is the order on screen. The locale is also the React key, so it must not occur
 * twice.
 */
const ACCENTS = [
  { locale: 'en-US', label: 'word_detail.pronounce_us' },
  { locale: 'en-GB', label: 'word_detail.pronounce_uk' },
] as const;

export function PronounceButtons({ word }: { word: string }) {
  const { t } = useTranslation();
  return (
    <View className="flex-row gap-3">
      {ACCENTS.map(({ locale, label }) => (
        <MainButton
          key={locale}
          kind="secondary"
          icon={Volume2}
          label={t(label)}
          onPress={() => speakWord(word, locale, t('player.pronunciation.unavailable'))}
          style={{ flex: 1 }}
        />
      ))}
    </View>
  );
}
