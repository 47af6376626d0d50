import { useTranslation } from 'react-i18next';
import { AppText } from '@/shell/kit/AppText';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';

/** Not every page gets a microphone; the app does. */
export function SpeakingNote() {
  const { t } = useTranslation();
  const { textMuted } = useGrammarItemTheme();
  return (
    <AppText className="text-center text-sm leading-6" style={{ color: textMuted }}>
      {t('active_words.mic_unavailable')}
    </AppText>
  );
}
