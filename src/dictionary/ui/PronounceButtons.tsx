import Volume2 from 'lucide-react-native/icons/volume-2';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { speakWord } from '@/core/speech/speakWord';
import { AppText } from '@/shell/kit/AppText';
import { nokaPalette } from '@/shell/theme/nokaPalette';

const ACCENTS = [
  { locale: 'en-US', label: 'word_detail.pronounce_us' },
  { locale: 'en-GB', label: 'word_detail.pronounce_uk' },
] as const;

export function PronounceButtons({ word }: { word: string }) {
  const { t } = useTranslation();
  return (
    <View className="flex-row gap-3">
      {ACCENTS.map(({ locale, label }) => (
        <Pressable
          key={locale}
          accessibilityRole="button"
          onPress={() => speakWord(word, locale, t('player.pronunciation.unavailable'))}
          className="min-h-11 flex-1 flex-row items-center justify-center gap-2 rounded-2xl border border-noka-primary/40 bg-noka-primary/10 px-3 active:opacity-70"
        >
          <Volume2 size={18} color={nokaPalette.shared.primary} />
          <AppText className="text-sm font-semibold">{t(label)}</AppText>
        </Pressable>
      ))}
    </View>
  );
}
