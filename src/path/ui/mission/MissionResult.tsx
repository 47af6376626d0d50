/*
 * Shows the outcome of a mission and then, on a further tap, the celebration. Most sections hang
 * on `completion`, the graded reply of the backend: while it is missing, the page shows what is
 * known from the guesses and a note that the rest is still to be sent. When it arrives in the
 * mission state, the same page fills in without being opened again. The ways out come from one
 * hook, and `leaveResult` gets them as a callback, so it decides when the learner really leaves.
 */
import BookOpen from 'lucide-react-native/icons/book-open';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import Clock from 'lucide-react-native/icons/clock';
import { useState, type ReactNode, type RefObject } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { FlameIcon } from '@/shell/kit/flame/FlameIcon';
import { RaisedButton } from '@/shell/kit/RaisedButton';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { resultNote } from '../../model/missionFlow';
import { correctOf, pendingResultScores } from '../../model/missionRules';
import { flameOfStreak } from '../../model/streak';
import { PathGhostButton } from '../kit/PathGhostButton';
import { PathGlass } from '../kit/PathGlass';
import { PathNote } from '../kit/PathNote';
import type { PathToastHandle } from '../kit/PathToastHost';
import { MissionCelebration } from './MissionCelebration';
import { MissionPage } from './MissionPage';
import { PathQuestionReview } from './PathQuestionReview';
import { PathTrendChart } from './PathTrendChart';
import { PathVocabRow } from './PathVocabRow';
import { ScoreCard } from './ScoreCard';
import type { MissionRun } from './useMission';
import { useMissionExits } from './useMissionExits';
import { useMissionWords } from './useMissionWords';
import { XpSummary } from './XpSummary';

interface MissionResultProps {
  run: MissionRun;
  toasts: RefObject<PathToastHandle | null>;
  /** May offer the widget before the learner leaves. */
  leaveResult: (exit: () => void) => void;
}

/** How the learner did, and after that their streak. */
export function MissionResult({ run, toasts, leaveResult }: MissionResultProps) {
  const { t } = useTranslation();
  // Created here and handed down to the celebration, so both screens leave by the same exits.
  const exits = useMissionExits(run);
  const words = useMissionWords(run, toasts);
  // Local state: a result that is opened again starts with the scores and not with the
  // celebration.
  const [isCelebrating, setCelebrating] = useState(false);
  const { completion, pendingSync } = run.mission;
  const { gold } = usePathTheme();

  // The button below sets the flag only when there is a completion, but the check is needed here
  // too, both for the type and in case the completion is gone from the state.
  if (isCelebrating && completion) {
    return <MissionCelebration run={run} completion={completion} exits={exits} leaveResult={leaveResult} />;
  }
  // The main button has two roles. With a completion it leads on to the celebration; without one
  // there is no streak to celebrate, so it leaves by way of `leaveResult`. The button for the word
  // list is there only if the mission has words, and rests while none is chosen or a save is
  // running.
  return (
    <MissionPage
      run={run}
      footer={
        <>
          {words.words.length > 0 && (
            <PathGhostButton
              label={t('path.addToLeitnerCount', { count: words.chosenCount })}
              disabled={words.chosenCount === 0 || words.isSaving}
              onPress={words.addLeitner}
            />
          )}
          <RaisedButton
            label={t(completion ? 'path.noka.continue' : 'path.done')}
            withPlayIcon={false}
            onPress={() => (completion ? setCelebrating(true) : leaveResult(exits.finish))}
          />
        </>
      }
    >
      <Scores run={run} />
      <Reviews run={run} />
      {completion && (
        <XpSummary completion={completion} dayIndex={run.place.dayIndex} celebrate={!run.mission.completionFromSync} />
      )}
      {exits.isLessonLast && <GrammarLeft />}
      {completion && <Tiles run={run} />}
      {pendingSync && (
        <AppText className="text-[12px]" style={{ color: gold }}>
          {t('path.pendingSync')}
        </AppText>
      )}
      <Trend run={run} />
      {words.words.length > 0 && (
        <View style={styles.words}>
          {words.words.map(({ term, meaningFa }) => (
            <PathVocabRow
              key={term}
              term={term}
              meaning={meaningFa}
              checked={words.isChosen(term)}
              onToggle={() => words.toggle(term)}
            />
          ))}
        </View>
      )}
    </MissionPage>
  );
}

function Scores({ run }: { run: MissionRun }) {
  const { t } = useTranslation();
  const { textPrimary } = usePathTheme();
  const { completion, nodeType, preResults } = run.mission;
  const isAssessment = nodeType === 'assessment';
  // Scores come from the whole mission state, so they also exist in part while the completion is
  // pending.
  const scores = pendingResultScores(run.mission);
  // An assessment has guesses only, and they come graded with the completion.
  const { correctAnswers: correct = 0, questionCount: total = 0 } = completion ?? {};
  // Stays empty until there is a completion. An assessment takes its counts straight from it, for
  // instance 2 correct of 3; any other mission counts its graded second answers.
  const graded = completion && (isAssessment ? { correct, total } : correctOf(completion.postResults ?? []));
  // The first count of the comparison. In an assessment the graded guesses stand in for it as soon
  // as they are there; until then, and in other missions, the results of the guesses are counted.
  const before = isAssessment && graded ? graded : correctOf(preResults);
  // The note may compare only what is graded. Outside an assessment the second count is held back
  // until a `postScore` exists; an assessment has none, so its counts go through without that
  // test.
  const note = resultNote(isAssessment, before, isAssessment || scores.postScore !== null ? graded : null);
  const pair = (counts: typeof before) => t('path.noka.ofCount', counts);
  // The footnote compares the first day with the last and so needs two points. With one point
  // `later` is empty and `last` undefined, and the footnote is left out; an unfinished challenge
  // gives an empty list with the same effect.
  const [first, ...later] = completion?.challengeCompleted ? completion.trend : [];
  const last = later.at(-1);
  return (
    <>
      <AppText
        accessibilityRole="header"
        className="text-center text-[26px] font-extrabold"
        style={{ color: textPrimary }}
      >
        {t('path.noka.resultTitle')}
      </AppText>
      <PathNote nok={note.mood} text={t(note.textKey, { from: pair(before), to: pair(graded ?? before) })} />
      <ScoreCard
        pre={scores.preScore}
        post={isAssessment ? undefined : scores.postScore}
        preCounts={before}
        postCounts={isAssessment ? null : graded}
        pendingLabel={isAssessment ? null : t('path.afterPracticePending')}
        footnote={
          first && last && t('path.challengeComplete', { from: first.preScore, to: last.preScore, latinDigits: true })
        }
      />
    </>
  );
}

function Reviews({ run }: { run: MissionRun }) {
  const { t } = useTranslation();
  const { gold, textSecondary } = usePathTheme();
  const [isOpen, setOpen] = useState(false);
  const { attempt, completion, postQuestions, preResults } = run.mission;
  // Empty while the completion is pending, which keeps the second review hidden below.
  const postResults = completion?.postResults ?? [];
  // Counted from the same results that are listed, so the title always agrees with the review
  // under it.
  const { correct, total } = correctOf(postResults);
  const Chevron = isOpen ? ChevronUp : ChevronDown;
  return (
    <>
      {preResults.length > 0 && (
        <Pressable
          accessibilityRole="button"
          accessibilityState={{ expanded: isOpen }}
          aria-expanded={isOpen}
          hitSlop={8}
          onPress={() => setOpen(!isOpen)}
          style={styles.toggle}
        >
          <Chevron size={16} color={gold} />
          <AppText className="text-[13px] font-bold" style={{ color: gold }}>
            {t(isOpen ? 'path.noka.guessReviewHide' : 'path.noka.guessReviewShow')}
          </AppText>
        </Pressable>
      )}
      {isOpen && <PathQuestionReview results={preResults} questions={attempt?.preQuestions ?? []} />}
      {postResults.length > 0 && postQuestions.length > 0 && (
        <>
          <AppText className="text-[13px]" style={{ color: textSecondary }}>
            {t('path.postReviewTitle', { correct, total })}
          </AppText>
          <PathQuestionReview results={postResults} questions={postQuestions} />
        </>
      )}
    </>
  );
}

function GrammarLeft() {
  const { t } = useTranslation();
  const { textPrimary } = usePathTheme();
  return (
    <PathGlass style={styles.grammar}>
      <AppText className="text-[14px] font-bold" style={{ color: textPrimary }}>
        {t('path.dayResult.grammarLeft')}
      </AppText>
    </PathGlass>
  );
}

function Tiles({ run }: { run: MissionRun }) {
  const { t } = useTranslation();
  const { gold, rose } = usePathTheme();
  const { completion, learn, startedAt } = run.mission;
  // Read once, when the tiles first appear, so the minutes do not grow with later renders while
  // the learner looks at the result.
  const [now] = useState(() => Date.now());
  // The tile for words is left out at 0, also when the learning part never arrived.
  const wordCount = learn?.vocab.length ?? 0;
  if (!completion) return null;
  // The minutes below are rounded, with 1 as the least: 10 minutes 40 seconds give 11, while 20
  // seconds round to 0 and are shown as 1.
  const { streak } = completion;
  return (
    <View style={styles.tiles}>
      <ResultTile
        icon={<FlameIcon size={22} state={flameOfStreak(streak)} />}
        label={t('path.noka.streakCount', { value: streak.currentCount })}
      />
      {wordCount > 0 && (
        <ResultTile
          icon={<BookOpen size={22} color={rose} />}
          label={t('path.noka.wordsCount', { count: wordCount, value: wordCount })}
        />
      )}
      {startedAt && (
        <ResultTile
          icon={<Clock size={22} color={gold} />}
          label={t('path.noka.minutesCount', {
            value: Math.max(1, Math.round((now - Date.parse(startedAt)) / 60_000)),
          })}
        />
      )}
    </View>
  );
}

function ResultTile({ icon, label }: { icon: ReactNode; label: string }) {
  const { textPrimary } = usePathTheme();
  return (
    <PathGlass style={styles.tile}>
      {icon}
      <AppText className="text-center text-[14px] font-extrabold" style={{ color: textPrimary }}>
        {label}
      </AppText>
    </PathGlass>
  );
}

function Trend({ run }: { run: MissionRun }) {
  const { t } = useTranslation();
  const { gold, trackMuted } = useGrammarItemTheme();
  const { textSecondary } = usePathTheme();
  const trend = run.mission.completion?.trend ?? [];
  // A chart is drawn from three points on; with fewer, the title goes too.
  if (trend.length < 3) return null;
  return (
    <>
      <AppText className="text-[13px]" style={{ color: textSecondary }}>
        {t('path.trendTitle')}
      </AppText>
      <PathTrendChart points={trend} color={gold} gridColor={trackMuted} />
    </>
  );
}

const styles = StyleSheet.create({
  toggle: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 6 },
  grammar: { padding: 14, borderRadius: 18 },
  tiles: { flexDirection: 'row', gap: 10 },
  tile: { flex: 1, alignItems: 'center', gap: 6, paddingVertical: 14, paddingHorizontal: 4, borderRadius: 20 },
  words: { gap: 7 },
});
