/*
 * Runs a grammar lesson as a series of steps: the lesson, one exercise after another, then the
 * result. The current step decides both what is scrolled and what the one button at the bottom
 * says and does. Answers are collected by exercise id, written to storage as they are given, and
 * submitted together at the end. The exercises and the order of their options are fixed at the
 * first render, because steps point to them by index. A sample goes through the same steps but
 * skips the writing and the submission.
 */
import { useRouter } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { PathGrammarLesson } from '@/api/shapes/paths';
import { pickNokLine } from '@/mascot/data/pickNokLine';
import { AppText } from '@/shell/kit/AppText';
import { haptics } from '@/shell/kit/haptics';
import { RaisedButton } from '@/shell/kit/RaisedButton';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { writeGrammarProgress, type PathGrammarProgress } from '../../data/grammarProgress';
import { useLessonSubmission, type LessonOutcome } from '../../data/useLessonSubmission';
import { isCorrectAnswer, lessonExercises, shuffled } from '../../model/dayRules';
import { pathBack, PATH_TAB_HREF } from '../../model/pathHrefs';
import { ExerciseCard } from './ExerciseCard';
import { LessonBody } from './LessonBody';
import { ResultCard } from './ResultCard';

interface LessonFlowProps {
  lesson: PathGrammarLesson;
  challengeId: string;
  dayIndex: number;
  itemId: string;
  /** The learner's first name. */
  name: string | null;
  /**
   * Read at the first render and not again; null starts with no answers.
   */
  saved: PathGrammarProgress | null;
  /** A made-up lesson: nothing of it is kept or sent. */
  isSample?: boolean;
}

/**
 * The exercise index and the outcome exist just in the steps that need them, so there can be no
 * result step without an outcome.
 */
type LessonStep = { kind: 'lesson' } | { kind: 'exercise'; index: number } | { kind: 'result'; outcome: LessonOutcome };

/** Leads from the lesson through its exercises to the result. Each answer is kept at once, and given only once. */
export function LessonFlow(props: LessonFlowProps) {
  const { lesson, challengeId, dayIndex, itemId, name, saved, isSample = false } = props;
  const { t } = useTranslation();
  const router = useRouter();
  const { bottom } = useSafeAreaInsets();
  const { background, textMuted } = usePathTheme();
  const { submit, isSubmitting } = useLessonSubmission({ challengeId, dayIndex, itemId });
  // Kept in state so that the list stays the same while the learner is in it. A different lesson
  // prop would not change it; that takes a new mount.
  const [exercises] = useState(() => lessonExercises(lesson));
  // Shuffled once, since a new order on each render would move the options under the finger. Entry
  // n belongs to exercise n.
  const [optionOrder] = useState(() => exercises.map(({ options }) => shuffled(options)));
  // Saved answers to exercises that are not in this list are dropped; otherwise they would count
  // as progress and be submitted.
  const [answers, setAnswers] = useState<ReadonlyMap<number, string>>(
    () => new Map(saved?.answers.filter(([id]) => exercises.some((exercise) => exercise.id === id))),
  );
  // Picks up where the learner stopped. With 5 exercises and the first two answered, it opens
  // index 2; with all answered, it opens the last one, index 4, from where the button leads to the
  // result. With no answers it starts at the lesson. An answer here means that its exercise
  // exists, so the last index is never -1.
  const [step, setStep] = useState<LessonStep>(() => {
    if (answers.size === 0) return { kind: 'lesson' };
    const open = exercises.findIndex(({ id }) => !answers.has(id));
    return { kind: 'exercise', index: open === -1 ? exercises.length - 1 : open };
  });
  const [verdictLine, setVerdictLine] = useState<string | null>(null);
  const scroll = useRef<ScrollView>(null);
  // The steps share one scroll view, which would otherwise open the next one at the old position.
  useEffect(() => scroll.current?.scrollTo({ y: 0, animated: false }), [step]);

  const exercise = step.kind === 'exercise' ? exercises[step.index] : undefined;
  const answer = (option: string) => {
    // The first answer counts: a second quick tap changes neither the stored answer nor the
    // verdict.
    if (!exercise || answers.has(exercise.id)) return;
    // A copy, since React would not see a change made inside the same map. The copy is also what
    // gets written, as the state still holds the old one at this point.
    const next = new Map(answers).set(exercise.id, option);
    setAnswers(next);
    if (!isSample) writeGrammarProgress(itemId, next);
    const isRight = isCorrectAnswer(exercise, option);
    if (isRight) haptics.success();
    setVerdictLine(pickNokLine(isRight ? 'grammarCorrect' : 'grammarWrong', { name })?.text ?? null);
  };
  const goTo = (index: number) => {
    // The line belongs to the answer just given and would otherwise show up under the next one.
    setVerdictLine(null);
    setStep({ kind: 'exercise', index });
  };
  const finish = async () => {
    const outcome = isSample ? ({ kind: 'sample' } as const) : await submit(answers);
    // Without an outcome the step stays as it is, and the button can be pressed for another try.
    if (!outcome) return;
    if (outcome.kind === 'server' && outcome.completion.dayCompleted) haptics.success();
    setStep({ kind: 'result', outcome });
  };
  // After a completed day this goes to the path tab. In other cases it goes one screen back, or to
  // the tab as well if there is no screen to go back to.
  const close = () => {
    const isDayDone = step.kind === 'result' && step.outcome.kind === 'server' && step.outcome.completion.dayCompleted;
    if (!isDayDone && router.canGoBack()) pathBack(router);
    else router.dismissTo(PATH_TAB_HREF);
  };

  const button = () => {
    if (step.kind === 'result') return { label: t('path.grammar.done'), onPress: close };
    // With 3 exercises the lesson leads to index 0, and the exercise at index 2 gives 3, which is
    // past the end and so finishes. A lesson without exercises finishes right from its first step.
    const next = step.kind === 'lesson' ? 0 : step.index + 1;
    // An exercise has to be answered before the button works; the lesson step has no exercise and
    // is never held back.
    const disabled = exercise !== undefined && !answers.has(exercise.id);
    if (next < exercises.length) {
      const label = t(step.kind === 'lesson' ? 'path.grammar.startExercises' : 'path.grammar.next');
      return { label, disabled, onPress: () => goTo(next) };
    }
    const label = t(step.kind === 'lesson' ? 'path.grammar.finishLesson' : 'path.grammar.seeResult');
    return { label, disabled, loading: isSubmitting, onPress: () => void finish() };
  };
  return (
    <View className="flex-1">
      <ScrollView
        ref={scroll}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.content, { paddingBottom: bottom + 120 }]}
      >
        {isSample && (
          <AppText className="pb-3 text-center text-[12px]" style={{ color: textMuted }}>
            {t('path.grammar.devFixture')}
          </AppText>
        )}
        {step.kind === 'lesson' && <LessonBody lesson={lesson} name={name} />}
        {step.kind === 'exercise' && exercise && (
          <ExerciseCard
            key={exercise.id}
            exercise={exercise}
            options={optionOrder[step.index] ?? exercise.options}
            index={step.index}
            total={exercises.length}
            chosen={answers.get(exercise.id) ?? null}
            verdictLine={verdictLine}
            onPick={answer}
          />
        )}
        {step.kind === 'result' && (
          <ResultCard outcome={step.outcome} {...{ exercises, answers, challengeId, dayIndex }} />
        )}
      </ScrollView>
      <View style={[styles.footer, { paddingBottom: bottom + 14, backgroundColor: background }]}>
        <RaisedButton
          key={step.kind} // another button, which a second quick tap does not reach
          withPlayIcon={false}
          {...button()}
        />
      </View>
    </View>
  );
}

/**
 * The footer lies over the scroll view, which is why the content gets the bottom inset plus 120 as
 * padding: its end can then be scrolled clear of the button.
 */
const styles = StyleSheet.create({
  content: { padding: 16 },
  footer: { position: 'absolute', left: 0, right: 0, bottom: 0, paddingHorizontal: 16, paddingTop: 12 },
});
