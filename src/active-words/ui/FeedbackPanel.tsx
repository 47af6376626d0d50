/*
 * Turns one judged answer into a panel: mascot and verdict on top, then the learner's answer, a
 * corrected and a more natural version where they add something, and a few notes. The parent hands
 * in the finished feedback, and the panel keeps no state of its own. Each further sentence is
 * compared with the one shown before it, so the same text is not printed twice.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Text, View } from 'react-native';
import Animated, { FadeIn, FadeInUp } from 'react-native-reanimated';
import type { ActiveWordCheckNote } from '@/api/shapes/ai';
import { enContentText, scriptContentTextStyle } from '@/core/text/textStyles';
import type { NokMood } from '@/mascot/model/nokMood';
import { Nok } from '@/mascot/ui/Nok';
import { useGrammarUiText } from '@/shell/direction/useGrammarUiText';
import { AppText } from '@/shell/kit/AppText';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';
import type { ProduceFeedback } from '../data/judgeAnswer';
import type { ActiveVerdict } from '../model/practiceRules';
import { SpokenText } from './SpokenText';
import { TranscriptText } from './TranscriptText';

/**
 * Further notes are dropped without a hint that there were more, so the order in which they arrive
 * decides which are seen.
 */
const MOST_NOTES = 3;
const ALMOST_COLOR = '#FFA502';

/**
 * Typed as a full record, so a new verdict does not compile until it has a mood. The colour lookup
 * in the panel needs an entry for it as well.
 */
const MOODS: Record<ActiveVerdict, NokMood> = {
  great: 'victory',
  good: 'happy',
  almost: 'wink',
  retry: 'confused',
};

interface FeedbackPanelProps {
  feedback: ProduceFeedback;
  /** The word that was to be used. */
  target: string;
}

/** What became of an answer: the verdict, how it would be right, and why. */
export function FeedbackPanel({ feedback, target }: FeedbackPanelProps) {
  const { t } = useTranslation();
  const theme = useGrammarItemTheme();
  const { verdict, feedback_fa, answer, corrected_en, natural_en, notes } = feedback;
  const color = { great: theme.success, good: theme.success, almost: ALMOST_COLOR, retry: theme.danger }[verdict];
  const isNew = (text: string | null, shown: string): text is string =>
    Boolean(text?.trim()) && text?.trim() !== shown.trim();
  const corrected = isNew(corrected_en, answer) ? corrected_en : null;
  const natural = isNew(natural_en, corrected ?? answer) ? natural_en : null;
  return (
    <Animated.View
      entering={FadeInUp.duration(240)}
      className="gap-4 rounded-2xl border p-4"
      style={{ backgroundColor: theme.surface, borderColor: theme.borderMuted }}
    >
      <View className="flex-row items-center gap-3">
        <Nok view="head" size={52} mood={MOODS[verdict]} />
        <View accessibilityLiveRegion="polite" className="min-w-0 flex-1 gap-0.5">
          <AppText className="text-lg font-bold" style={{ color }}>
            {t(`active_words.verdict_${verdict}`)}
          </AppText>
          {feedback_fa !== '' && (
            <AppText className="text-sm leading-6" style={{ color: theme.textSecondary }}>
              {feedback_fa}
            </AppText>
          )}
        </View>
      </View>
      <Section label={t('active_words.your_answer')}>
        <TranscriptText text={answer} target={target} style={ANSWER} />
      </Section>
      {corrected && (
        <Section label={t('active_words.corrected_label')} delayMs={120}>
          <SpokenText text={corrected}>
            <TranscriptText text={corrected} target={target} style={ANSWER} />
          </SpokenText>
        </Section>
      )}
      {natural && (
        <Section label={t('active_words.natural_label')} delayMs={220}>
          <SpokenText text={natural}>
            <TranscriptText text={natural} target={target} style={ANSWER} />
          </SpokenText>
        </Section>
      )}
      {notes.length > 0 && (
        <View className="gap-3 border-t pt-3" style={{ borderColor: theme.borderMuted }}>
          {notes.slice(0, MOST_NOTES).map((note, index) => (
            <Note key={index} {...note} />
          ))}
        </View>
      )}
    </Animated.View>
  );
}

/**
 * Shared by the answer and both improved versions, so the three can be compared at the same size.
 * It may stand below the panel because it is read at render time, when the module has finished
 * loading.
 */
const ANSWER = { fontSize: 17, lineHeight: 26 };

/**
 * Without `delayMs` the section has no entrance of its own and comes in with the panel, as the
 * learner's answer does. The corrected and natural versions pass 120 and 220 ms, so they follow
 * one after the other.
 */
function Section({ label, delayMs, children }: { label: string; delayMs?: number; children: ReactNode }) {
  const { textMuted } = useGrammarItemTheme();
  return (
    <Animated.View entering={delayMs === undefined ? undefined : FadeIn.delay(delayMs)} className="gap-1">
      <AppText className="text-xs" style={[useGrammarUiText().contentText, { color: textMuted }]}>
        {label}
      </AppText>
      {children}
    </Animated.View>
  );
}

function Note({ from, to, why_fa }: ActiveWordCheckNote) {
  // The inner texts inherit the English content style and change just colour, weight or
  // decoration. An empty `why_fa` is turned into false first, because React Native does not allow
  // a bare string directly inside a View.
  const { danger, success, textSecondary } = useGrammarItemTheme();
  return (
    <View className="gap-0.5">
      <AppText className="text-[15px]" style={enContentText}>
        <Text style={{ color: danger, textDecorationLine: 'line-through' }}>{from}</Text>
        {'  →  '}
        <Text style={{ color: success, fontFamily: 'Inter_700Bold' }}>{to}</Text>
      </AppText>
      {Boolean(why_fa) && (
        <AppText className="text-[13px] leading-6" style={[scriptContentTextStyle(why_fa), { color: textSecondary }]}>
          {why_fa}
        </AppText>
      )}
    </View>
  );
}
