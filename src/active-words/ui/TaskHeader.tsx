/*
 * Draws the strip above a practice card from three fields of the word: `task` picks the icon and
 * its text, `stage` gives the progress, and `isNew` adds a badge at the far end. It holds no
 * state.
 */
import Languages from 'lucide-react-native/icons/languages';
import MessagesSquare from 'lucide-react-native/icons/messages-square';
import Mic from 'lucide-react-native/icons/mic';
import Sparkles from 'lucide-react-native/icons/sparkles';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';
import type { ActiveSessionWord } from '../model/activeWord';
import { ACTIVE_STAGE_DONE } from '../model/practiceRules';

/**
 * The keys have to cover the values of `task`, and the same values end the `task_` translation
 * keys, so a new task needs both an icon here and a text there.
 */
export const TASK_ICONS = { recall: Languages, sentence: Mic, speak: MessagesSquare };

/** What the card asks for, and how far the word has come. */
export function TaskHeader({ word: { task, stage, isNew } }: { word: ActiveSessionWord }) {
  const { t } = useTranslation();
  const { gold, goldTint, goldTintBorder, textMuted } = useGrammarItemTheme();
  const Icon = TASK_ICONS[task];
  // Stages count from 0 but are shown from 1: stage 0 reads as 1 and stage 2 as 3. The cap holds
  // the number at 3 for higher stages, and the label goes once the stage reaches
  // `ACTIVE_STAGE_DONE`.
  return (
    <View className="min-h-8 flex-row items-center gap-3">
      <View
        className="flex-row items-center gap-1.5 rounded-full border px-3 py-1"
        style={{ backgroundColor: goldTint, borderColor: goldTintBorder }}
      >
        <Icon size={15} color={gold} />
        <AppText className="text-[13px] font-semibold" style={{ color: gold }}>
          {t(`active_words.task_${task}`)}
        </AppText>
      </View>
      {stage < ACTIVE_STAGE_DONE && (
        <AppText className="text-xs" style={{ color: textMuted }}>
          {t('active_words.stage_label', { stage: Math.min(stage, 2) + 1, total: ACTIVE_STAGE_DONE })}
        </AppText>
      )}
      {isNew && (
        <View className="flex-1 flex-row items-center justify-end gap-1">
          <Sparkles size={14} color={gold} />
          <AppText className="text-xs font-semibold" style={{ color: gold }}>
            {t('active_words.new_word_badge')}
          </AppText>
        </View>
      )}
    </View>
  );
}
