/*
 * Shows one grammar concept, found by the key in the route, and offers ways to go on with it. The
 * screen loads the concept and the learner's enrollment, then hands them down to three sections:
 * the explanation, the two buttons and the list of film lines. The enroll button starts a change,
 * while the enrollment it displays comes back down from the screen. The learning button and the
 * film lines open a lesson through the same hook.
 */
import { useLocalSearchParams, useRouter } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, Pressable, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useGetApiV1GrammarConceptsConceptKey } from '@/api/grammar';
import type { GrammarConceptDetail, GrammarConceptExample } from '@/api/shapes/grammar';
import { firstParam } from '@/core/routeParams';
import { formatSceneTimestamp } from '@/core/text/clocks';
import { pickLocalized } from '@/core/text/localizedText';
import { enContentText, faContentText, pickGrammarDescription } from '@/core/text/textStyles';
import { useContentLocale } from '@/shell/direction/useAppRtl';
import { useGrammarUiText } from '@/shell/direction/useGrammarUiText';
import { AppText } from '@/shell/kit/AppText';
import { GoldButton, OutlineButton } from '@/shell/kit/GoldButton';
import { Notice } from '@/shell/kit/Notice';
import { Screen, ScreenBody } from '@/shell/kit/Screen';
import { ScreenHeader } from '@/shell/kit/ScreenHeader';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';
import { useEnrollSmartGrammarConcept, useSmartGrammarEnrollment } from '../data/enrollment';
import { grammarAnalytics } from '../data/grammarAnalytics';
import { GrammarFormula, GrammarMistake, GrammarPanel, GrammarPanelLabel, GrammarSectionTitle } from './GrammarPanel';
import { HighlightedEnglishText } from './HighlightedEnglishText';

/** One grammar concept: what it is, how it goes wrong, and where films use it. */
export function GrammarConceptScreen() {
  const { t } = useTranslation();
  // A route without the key gives '', and the check in `isAtHand` keeps such a visit out of the
  // analytics.
  const conceptKey = firstParam(useLocalSearchParams().conceptKey) ?? '';
  const { isRtl } = useGrammarUiText();
  const { gold } = useGrammarItemTheme();
  const { bottom } = useSafeAreaInsets();
  const { data, isLoading, isError } = useGetApiV1GrammarConceptsConceptKey(conceptKey);
  const { data: enrolledRow } = useSmartGrammarEnrollment(conceptKey);
  const concept = data?.data;
  const isEnrolled = Boolean(enrolledRow);

  // An effect event sees the latest `isEnrolled` and examples when it runs, without making them
  // dependencies. As dependencies, they would make enrolling on this screen report a second
  // opening.
  const tellOpened = useEffectEvent(() =>
    grammarAnalytics.conceptOpened({
      conceptKey,
      isEnrolled,
      hasVideoExamples: (concept?.examples ?? []).length > 0,
    }),
  );
  // Reduced to a boolean so that a refetch, which may bring a new object for the same concept,
  // does not run the effect again.
  const isAtHand = concept !== undefined && conceptKey !== '';
  // Reports once the concept is there, and again when the route moves on to another key.
  useEffect(() => {
    if (isAtHand) tellOpened();
  }, [conceptKey, isAtHand]);

  // Undefined until the concept has arrived, which lets the header use its general title.
  const title = concept && (isRtl ? concept.title_fa : concept.title);
  // The `!concept` check also catches an answer without data, so the sections below can rely on a
  // concept. The bottom padding is the inset, at least 16, plus 16: an inset of 34 gives 50, none
  // gives 32.
  return (
    <Screen toTheBottom>
      <ScreenHeader title={title ?? t('grammar_roadmap.concept')} />
      <ScreenBody style={{ paddingBottom: Math.max(bottom, 16) + 16 }}>
        {isLoading ? (
          <View className="grow items-center justify-center">
            <ActivityIndicator size="large" color={gold} />
          </View>
        ) : isError || !concept ? (
          <Notice kind="failed" message={t('grammar_roadmap.error')} />
        ) : (
          <>
            <Explanation concept={concept} />
            <Actions conceptKey={conceptKey} examples={concept.examples} isEnrolled={isEnrolled} />
            <FilmExamples conceptKey={conceptKey} examples={concept.examples} />
          </>
        )}
      </ScreenBody>
    </Screen>
  );
}

/**
 * Each part appears only if the concept has something for it. Curated examples take the place of
 * the single `example_en`, so the two are not shown together.
 */
function Explanation({ concept }: { concept: GrammarConceptDetail }) {
  const { t } = useTranslation();
  const { isRtl } = useGrammarUiText();
  const { textMuted, textSecondary } = useGrammarItemTheme();
  const description = pickGrammarDescription(isRtl, concept.description_fa, concept.description_en);
  const curated = concept.curated_examples ?? [];
  const mistakes = concept.common_mistakes ?? [];
  // Curated pairs are keyed by their position, mistakes by their own id.
  return (
    <>
      {description && (
        <AppText className="text-base leading-7" style={[description.style, { color: textSecondary }]}>
          {description.text}
        </AppText>
      )}
      {concept.structure_en ? (
        <GrammarPanel tone="gold">
          <GrammarPanelLabel>{t('grammar_roadmap.structure')}</GrammarPanelLabel>
          <GrammarFormula>{concept.structure_en}</GrammarFormula>
        </GrammarPanel>
      ) : null}
      {curated.length > 0 ? (
        <View className="gap-2">
          <GrammarSectionTitle>{t('grammar_roadmap.curated_examples')}</GrammarSectionTitle>
          {curated.map(({ en, fa }, index) => (
            <GrammarPanel key={index}>
              <AppText className="text-base font-semibold" style={enContentText}>
                {en}
              </AppText>
              <AppText className="text-sm" style={[faContentText, { color: textMuted }]}>
                {fa}
              </AppText>
            </GrammarPanel>
          ))}
        </View>
      ) : concept.example_en ? (
        <GrammarPanel>
          <GrammarPanelLabel>{t('grammar_item.theory_example_label')}</GrammarPanelLabel>
          <GrammarFormula>{concept.example_en}</GrammarFormula>
        </GrammarPanel>
      ) : null}
      {mistakes.length > 0 && (
        <View className="gap-2">
          <GrammarSectionTitle>{t('grammar_roadmap.common_mistakes')}</GrammarSectionTitle>
          {mistakes.map((mistake) => (
            <GrammarMistake
              key={mistake.id}
              explanationFa={mistake.mistake_fa}
              wrong={mistake.wrong_en}
              correct={mistake.correct_en}
            />
          ))}
        </View>
      )}
    </>
  );
}

interface ExamplesProps {
  conceptKey: string;
  examples: GrammarConceptExample[];
}

/**
 * Without a film example neither learning nor enrolling is offered: both buttons are disabled and
 * a line of text stands below them.
 */
function Actions({ conceptKey, examples, isEnrolled }: ExamplesProps & { isEnrolled: boolean }) {
  const { t } = useTranslation();
  const { textMuted } = useGrammarItemTheme();
  const openLesson = useOpenLesson(conceptKey);
  // `isPending` blocks a second press while the first is under way. After that, `isEnrolled` from
  // the screen has to keep the button disabled.
  const { mutate: enroll, isPending } = useEnrollSmartGrammarConcept();
  // Undefined for an empty list. Otherwise learning starts with the example that stands first in
  // it.
  const [first] = examples;
  return (
    <View className="gap-2.5">
      <GoldButton
        label={t('grammar_roadmap.start_learning')}
        disabled={!first}
        onPress={() => first && openLesson(first.id)}
      />
      <OutlineButton
        label={t(isEnrolled ? 'grammar_item.added_to_smart_system' : 'grammar_item.add_to_smart_system')}
        disabled={isEnrolled || isPending || !first}
        onPress={() => enroll(conceptKey)}
      />
      {!first && (
        <AppText className="text-center text-sm" style={{ color: textMuted }}>
          {t('grammar_roadmap.examples_coming_soon')}
        </AppText>
      )}
    </View>
  );
}

function FilmExamples({ conceptKey, examples }: ExamplesProps) {
  const { t } = useTranslation();
  const { locale } = useContentLocale();
  const { contentText } = useGrammarUiText();
  const { gold, textMuted, textSecondary } = useGrammarItemTheme();
  const openLesson = useOpenLesson(conceptKey);
  // This return has to stay below the hooks, since React needs the same hooks in the same order at
  // each render.
  if (examples.length === 0) return null;
  return (
    <View className="gap-2">
      <GrammarSectionTitle>{t('grammar_roadmap.examples')}</GrammarSectionTitle>
      {examples.map((example) => (
        <Pressable
          key={example.id}
          accessibilityRole="button"
          onPress={() => openLesson(example.id)}
          className="active:opacity-[0.92]"
        >
          <GrammarPanel>
            <HighlightedEnglishText
              snippet={example.example_sentence}
              highlight={example.highlight_en ?? ''}
              textStyle={LINE}
              highlightStyle={{ color: gold }}
            />
            {example.note_fa ? (
              <AppText className="text-sm" style={[faContentText, { color: textSecondary }]}>
                {example.note_fa}
              </AppText>
            ) : null}
            <AppText keepsLatinDigits className="text-xs" style={[contentText, { color: textMuted }]}>
              {`${pickLocalized(example.video_title, locale)} · ${formatSceneTimestamp(example.subtitle_timestamp)}`}
            </AppText>
          </GrammarPanel>
        </Pressable>
      ))}
    </View>
  );
}

/**
 * Kept outside the component so that the lines share one object across renders. `FilmExamples`
 * reads it while rendering, by which time the module has been evaluated.
 */
const LINE = { ...enContentText, fontSize: 16, lineHeight: 24 };

/**
 * A hook, because it calls `useRouter`; the function it returns can be called from a press. The
 * parameter names must match the bracketed parts of the path. `push` leaves this screen on the
 * stack, so going back from the lesson returns to it.
 */
function useOpenLesson(conceptKey: string) {
  const router = useRouter();
  return (exampleId: string) =>
    router.push({ pathname: '/grammar-item/[conceptKey]/[exampleId]', params: { conceptKey, exampleId } });
}
