/*
 * Turns the outcomes of a session into a closing screen. `summarize` does the counting once, and
 * the view passes single outcomes down to rows, which work out the mark, the meaning and the next
 * step on their own. Nothing here is stored or scheduled: stages and due dates arrive ready in the
 * outcomes, and the two buttons only call back to the parent.
 */
import Check from 'lucide-react-native/icons/check';
import Undo2 from 'lucide-react-native/icons/undo-2';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import Animated, { FadeIn, FadeInUp } from 'react-native-reanimated';
import { enContentText } from '@/core/text/textStyles';
import { Nok } from '@/mascot/ui/Nok';
import { AppText } from '@/shell/kit/AppText';
import { GoldButton, OutlineButton } from '@/shell/kit/GoldButton';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';
import { splitMeaning } from '../model/meanings';
import { ACTIVE_STAGE_DONE, daysUntil, taskForStage } from '../model/practiceRules';
import { summarize, type ActiveOutcome } from '../model/summary';

interface SummaryViewProps {
  /**
   * Rows come from the words that `summarize` returns, not straight from this list.
   */
  outcomes: ActiveOutcome[];
  onFinish: () => void;
  onAgain: () => void;
}

/** What the learner did in this session: each word with its next step, and the sentences. */
export function SummaryView({ outcomes, onFinish, onAgain }: SummaryViewProps) {
  const { t } = useTranslation();
  const { gold } = useGrammarItemTheme();
  // `activated` is a number here, used for the plural and the text, while the field of the same
  // name on one outcome works as a yes or no in `NextStep`.
  const { words, passed, activated, isVictory, sentences } = summarize(outcomes);
  // Rows enter one after another, 60 ms apart: the third waits 120 ms and is in place after 320
  // ms. They are keyed by `wordKey`, so a word must not occur twice in `words`.
  return (
    <Animated.View entering={FadeIn.duration(260)} className="gap-5">
      <View className="items-center gap-2">
        <Nok size={150} mood={isVictory ? 'victory' : 'happy'} />
        <AppText accessibilityRole="header" className="text-center text-xl font-extrabold leading-8">
          {t('active_words.summary_title', { count: words.length, passed, total: words.length })}
        </AppText>
        {activated > 0 && (
          <AppText className="text-center text-base font-semibold" style={{ color: gold }}>
            {`✨ ${t('active_words.summary_activated', { count: activated, n: activated })}`}
          </AppText>
        )}
      </View>
      <View className="gap-2">
        {words.map((outcome, index) => (
          <Animated.View key={outcome.word.wordKey} entering={FadeInUp.delay(index * 60).duration(200)}>
            <OutcomeRow outcome={outcome} />
          </Animated.View>
        ))}
      </View>
      {sentences.length > 0 && <Sentences sentences={sentences} />}
      <View className="gap-3">
        <GoldButton label={t('active_words.finish_cta')} onPress={onFinish} />
        <OutlineButton label={t('active_words.summary_again')} onPress={onAgain} />
      </View>
    </Animated.View>
  );
}

/**
 * The round mark depends on `passed` alone, whereas the right side depends on the stage and the
 * date, so a row can show a failed try beside a next step.
 */
function OutcomeRow({ outcome }: { outcome: ActiveOutcome }) {
  const { word, passed } = outcome;
  const { borderMuted, danger, dangerGlass, success, successGlass, surface, textSecondary } = useGrammarItemTheme();
  // Only the main meaning fits the single line; when it is empty the line is left out.
  const meaning = splitMeaning(word.translation).main;
  return (
    <View
      className="flex-row items-center gap-3 rounded-2xl border p-3"
      style={{ backgroundColor: surface, borderColor: borderMuted }}
    >
      <View
        className="size-9 items-center justify-center rounded-full"
        style={{ backgroundColor: passed ? successGlass : dangerGlass }}
      >
        {passed ? <Check size={18} strokeWidth={2.6} color={success} /> : <Undo2 size={18} color={danger} />}
      </View>
      <View className="min-w-0 flex-1">
        <AppText className="text-base font-bold">{word.word}</AppText>
        {meaning !== '' && (
          <AppText numberOfLines={1} className="text-[13px]" style={{ color: textSecondary }}>
            {meaning}
          </AppText>
        )}
      </View>
      <NextStep outcome={outcome} />
    </View>
  );
}

function NextStep({ outcome: { activated, stageAfter, nextDue } }: { outcome: ActiveOutcome }) {
  const { t } = useTranslation();
  const { gold, goldTint, goldTintBorder, textMuted } = useGrammarItemTheme();
  // This test comes before the date, so a finished word shows the badge even if it still has a
  // `nextDue`.
  if (activated || stageAfter >= ACTIVE_STAGE_DONE) {
    return (
      <View
        className="rounded-full border px-3 py-1"
        style={{ backgroundColor: goldTint, borderColor: goldTintBorder }}
      >
        <AppText className="text-xs font-bold" style={{ color: gold }}>
          {t('active_words.stage_done')}
        </AppText>
      </View>
    );
  }
  // Without a date there is nothing to announce, and `daysUntil` below needs one.
  if (!nextDue) return null;
  // Anything up to 1 reads as tomorrow, including 0 or a negative number; 3 uses the text with n
  // set to 3.
  const days = daysUntil(nextDue);
  // The task is taken from `stageAfter`, so the row names what comes next and not what was just
  // practised.
  return (
    <View className="items-end">
      <AppText className="text-[13px] font-semibold">{t(`active_words.task_${taskForStage(stageAfter)}`)}</AppText>
      <AppText className="text-xs" style={{ color: textMuted }}>
        {days <= 1 ? t('active_words.due_tomorrow') : t('active_words.due_in_days', { n: days })}
      </AppText>
    </View>
  );
}

/**
 * Keys are positions, so two identical sentences do not clash. The caller leaves the whole box out
 * when the list is empty.
 */
function Sentences({ sentences }: { sentences: string[] }) {
  const { t } = useTranslation();
  const { goldTint, goldTintBorder, textMuted } = useGrammarItemTheme();
  return (
    <View className="gap-2 rounded-2xl border p-4" style={{ backgroundColor: goldTint, borderColor: goldTintBorder }}>
      <AppText className="text-xs font-semibold" style={{ color: textMuted }}>
        {t('active_words.summary_sentences')}
      </AppText>
      {sentences.map((sentence, index) => (
        <AppText key={index} className="text-base leading-7" style={enContentText}>
          {`“${sentence}”`}
        </AppText>
      ))}
    </View>
  );
}
