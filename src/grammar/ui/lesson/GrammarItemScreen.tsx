/*
 * Runs a lesson of four steps for one example of a concept, both named by the route. The concept,
 * its questions, the enrollment and the roadmap are read side by side, and the render derives from
 * them the context and the question that the steps are given. Body shows a notice until both are
 * there, then the step whose number is in state; each step moves on through its callback, and the
 * quiz step through finish, which also reports the completion. Enrolling and the way to the next
 * topic belong to the last step.
 */
import { useLocalSearchParams, useRouter } from 'expo-router';
import { useRef, useState, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useGetApiV1GrammarConceptsConceptKey, useGetApiV1GrammarRoadmap } from '@/api/grammar';
import { logger } from '@/core/logger';
import { firstParams } from '@/core/routeParams';
import { useContentLocale } from '@/shell/direction/useAppRtl';
import { GoldButton, OutlineButton } from '@/shell/kit/GoldButton';
import { Notice } from '@/shell/kit/Notice';
import { Screen } from '@/shell/kit/Screen';
import { ScreenHeader } from '@/shell/kit/ScreenHeader';
import { useGoBack } from '@/shell/routing/useGoBack';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';
import { useGrammarConceptQuiz } from '../../data/conceptQuiz';
import { useEnrollSmartGrammarConcept, useSmartGrammarEnrollment } from '../../data/enrollment';
import { grammarAnalytics } from '../../data/grammarAnalytics';
import { mapGrammarItemContext } from '../../model/itemContext';
import { buildFallbackGrammarQuizItems, mapQuizItemToQuizData, pickQuizForExampleId } from '../../model/quizCards';
import { findNextRoadmapTopic, mapGrammarRoadmapToLearningPath } from '../../model/roadmap';
import { GrammarItemContextStep } from './GrammarItemContextStep';
import { GrammarItemQuizStep } from './GrammarItemQuizStep';
import { GrammarItemSuccessStep } from './GrammarItemSuccessStep';
import { GrammarItemTheoryStep } from './GrammarItemTheoryStep';

/**
 * The order counts: a step is its index here, and the dots are drawn from the same list, one for
 * each name.
 */
const STEPS = ['theory', 'scenes', 'quiz', 'success'] as const;
/**
 * The index of 'success' in STEPS. A step put in before it has to raise this number and the step
 * numbers written out in body.
 */
const LAST_STEP = 3;

/** A lesson on one film example of a concept: the pattern, its scenes, a question, and what comes next. */
export function GrammarItemScreen() {
  const { t } = useTranslation();
  const goBack = useGoBack();
  const { bottom } = useSafeAreaInsets();
  const { locale } = useContentLocale();
  // A parameter that is missing becomes an empty string, the value by which finish knows that
  // there is no concept to report.
  const { conceptKey = '', exampleId = '' } = firstParams(useLocalSearchParams(), ['conceptKey', 'exampleId']);
  const [step, setStep] = useState(0);
  const conceptRead = useGetApiV1GrammarConceptsConceptKey(conceptKey);
  const quizRead = useGrammarConceptQuiz(conceptKey);
  const { data: enrolledRow } = useSmartGrammarEnrollment(conceptKey);
  const nextTopic = useNextTopic(conceptKey);
  // A ref rather than state, because nothing drawn depends on it and finish has to see the new
  // value at once, before another render.
  const hasToldCompletion = useRef(false);

  const concept = conceptRead.data?.data;
  const example = concept?.examples.find(({ id }) => id === exampleId);
  // Stays undefined until the concept has been read and holds an example with the id from the
  // route. Body tells these two cases apart by the loading state of the read.
  const context = concept && example && mapGrammarItemContext(concept, example, locale);
  const serverItems = quizRead.data?.items ?? [];
  // Questions built from the concept stand in when the server's list is empty. That also holds
  // while the list is loading or has failed, but body returns a notice in both cases, so they are
  // asked only after a read that succeeded with none.
  const quizItems = serverItems.length > 0 ? serverItems : buildFallbackGrammarQuizItems(concept);
  const quizItem = context && pickQuizForExampleId(quizItems, exampleId, context.subtitleSnippet, context.conceptKey);

  // The step changes first, so the learner reaches the end even where nothing is reported. The
  // completion is told once for each time the screen is mounted: going back to the quiz and
  // answering it again finds the ref set and returns early.
  const finish = () => {
    setStep(LAST_STEP);
    if (hasToldCompletion.current || conceptKey === '') return;
    hasToldCompletion.current = true;
    grammarAnalytics.conceptCompleted({ conceptKey, itemId: exampleId, hasNextTopic: nextTopic !== null });
  };

  // The order of the checks is what makes the messages true. Loading comes before the missing
  // context, since the context is also undefined during the read, and the concept is settled
  // before the questions are looked at.
  const body = (): ReactNode => {
    if (conceptRead.isLoading) return <Notice kind="loading" message={t('grammar_item.loading')} />;
    if (conceptRead.isError || !context) {
      // True only for a concept that was read and has an empty list. Without a concept the
      // comparison is undefined === 0, which is false, and the message is that nothing was found.
      const hasNoScenes = concept?.examples.length === 0;
      return (
        <Notice
          kind="failed"
          message={t(hasNoScenes ? 'grammar_item.no_video_scenes' : 'grammar_item.error_not_found')}
        />
      );
    }
    if (quizRead.isLoading) return <Notice kind="loading" message={t('grammar_item.quiz_loading')} />;
    // Also covers a read that succeeded but gave no question to pick, not from the fallback
    // either. Retry reads the questions again and leaves the concept as it is.
    if (quizRead.isError || !quizItem) return <QuizFailed onRetry={() => void quizRead.refetch()} onBack={goBack} />;
    // The key makes every step a new element, so that React unmounts the old one and the fades
    // run. Both steps are on the screen for a moment while they cross, which is why they are laid
    // over each other with absoluteFill instead of in the flow. A step's own state is lost with
    // it: a quiz that is come back to is unanswered.
    return (
      <Animated.View
        key={step}
        entering={FadeIn.duration(220)}
        exiting={FadeOut.duration(160)}
        style={StyleSheet.absoluteFill}
      >
        {step === 0 && <GrammarItemTheoryStep context={context} onContinue={() => setStep(1)} />}
        {step === 1 && <GrammarItemContextStep context={context} quizItems={quizItems} onContinue={() => setStep(2)} />}
        {step === 2 && <GrammarItemQuizStep quiz={mapQuizItemToQuizData(quizItem)} onComplete={finish} />}
        {step === LAST_STEP && (
          <Success
            conceptKey={context.conceptKey}
            isAdded={Boolean(enrolledRow)}
            nextTopic={nextTopic}
            onBack={goBack}
          />
        )}
      </Animated.View>
    );
  };
  // On these two steps the header's back goes one step down, for example from the quiz, 2, to the
  // scenes, 1. On the first and the last it is left undefined, and the header decides for itself.
  const isWithinLesson = step === 1 || step === 2;
  return (
    <Screen toTheBottom>
      <ScreenHeader trailing={<View className="w-10" />} onBack={isWithinLesson ? () => setStep(step - 1) : undefined}>
        <GrammarItemProgressDots currentStep={step} />
      </ScreenHeader>
      <View className="flex-1 px-4 pt-2" style={{ paddingBottom: Math.max(bottom, 16) }}>
        <View className="flex-1">{body()}</View>
      </View>
    </Screen>
  );
}

/** The topic of the course that follows a concept, with its title in the interface language. */
function useNextTopic(conceptKey: string) {
  const { isRtl } = useContentLocale();
  // For a minute after a read the roadmap counts as fresh, so that opening one lesson after
  // another does not fetch it each time.
  const { data: roadmap } = useGetApiV1GrammarRoadmap(undefined, { query: { staleTime: 60_000 } });
  const path = mapGrammarRoadmapToLearningPath(roadmap?.data);
  const topic = path && findNextRoadmapTopic(path, conceptKey);
  // While there is no roadmap, or no topic follows, the empty value is passed on as it is, so
  // callers have to test the result before they read it.
  return topic && { conceptKey: topic.id, title: isRtl ? topic.titleFa : topic.title };
}

interface SuccessProps {
  conceptKey: string;
  /**
   * Comes from the enrollment that the screen reads, not from the mutation below, so the step
   * changes once that read holds a row.
   */
  isAdded: boolean;
  nextTopic: ReturnType<typeof useNextTopic>;
  onBack: () => void;
}

function Success({ conceptKey, isAdded, nextTopic, onBack }: SuccessProps) {
  const router = useRouter();
  const { mutateAsync: enroll, isPending } = useEnrollSmartGrammarConcept();
  // Goes back to the roadmap if it is already in the stack, instead of putting a second one on
  // top.
  const toRoadmap = () => router.dismissTo('/grammar-roadmap');
  // The mutation's promise rejects on failure, so it is caught here and logged. The learner then
  // sees the button stop loading and can tap it again.
  return (
    <GrammarItemSuccessStep
      isAdded={isAdded}
      isAdding={isPending}
      onAddToSmartSystem={() =>
        void enroll(conceptKey).catch((error: unknown) =>
          logger.warn('GrammarItem', 'Failed to enroll concept in smart grammar', error, { conceptKey }),
        )
      }
      onBackToClips={onBack}
      nextTopicTitle={nextTopic?.title}
      onGoToNextTopic={() => {
        if (!nextTopic) return;
        // The roadmap comes first and the concept is pushed on top of it, so that back from the
        // next concept leads to the roadmap and not into the finished lesson.
        toRoadmap();
        router.push({ pathname: '/grammar-concept/[conceptKey]', params: { conceptKey: nextTopic.conceptKey } });
      }}
      onBackToRoadmap={toRoadmap}
    />
  );
}

/**
 * Takes the place of the step and not of the screen: the header with its dots stays, and the step
 * number is kept for when a retry succeeds.
 */
function QuizFailed({ onRetry, onBack }: { onRetry: () => void; onBack: () => void }) {
  const { t } = useTranslation();
  return (
    <Notice kind="failed" title={t('grammar_item.quiz_load_error_title')} message={t('grammar_item.quiz_load_error')}>
      <View className="w-full max-w-xs gap-3">
        <GoldButton label={t('smart_grammar.retry')} onPress={onRetry} />
        <OutlineButton label={t('grammar_item.back_to_clips')} onPress={onBack} />
      </View>
    </Notice>
  );
}

/** How far the learner is: a wide golden dot for each step up to the current one, which glows. */
function GrammarItemProgressDots({ currentStep }: { currentStep: number }) {
  const { gold, progressDotInactive } = useGrammarItemTheme();
  // On step 1, for example, dots 0 and 1 are 28 wide and golden, dots 2 and 3 are 18 wide and
  // pale, and dot 1 alone has the glow.
  return (
    <View className="flex-1 flex-row items-center justify-center gap-1.5">
      {STEPS.map((name, index) => (
        <View
          key={name}
          className="h-1.5 rounded-full"
          style={[
            index <= currentStep
              ? { width: 28, backgroundColor: gold }
              : { width: 18, backgroundColor: progressDotInactive },
            index === currentStep && { boxShadow: '0 0 8px rgba(201,169,98,0.55)' },
          ]}
        />
      ))}
    </View>
  );
}
