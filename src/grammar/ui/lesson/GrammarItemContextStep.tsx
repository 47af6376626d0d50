/*
 * Shows the film scenes of one concept as pages of a sideways scroller, each with its title, clip
 * and subtitle line, above a button that goes on. The `active` index ties the parts together: when
 * a swipe ends, its offset gives the new page, which moves the counter and the dots and enables
 * that page's clip. The words to mark in a line come from the scene itself or, when it names none,
 * from a quiz item that fits it.
 */
import { memo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import type { GrammarQuizItem } from '@/api/shapes/grammar';
import { enContentText, ltrCenterText } from '@/core/text/textStyles';
import { useSwipeEnd } from '@/platform/swipeEnd';
import { GrammarInlineSceneVideo } from '@/player/ui/clips/GrammarInlineSceneVideo';
import { useGrammarUiText } from '@/shell/direction/useGrammarUiText';
import { AppText } from '@/shell/kit/AppText';
import { GoldButton } from '@/shell/kit/GoldButton';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';
import { findHighlightInSentence } from '../../model/highlight';
import type { GrammarItemContext, GrammarItemScene } from '../../model/itemContext';
import { pickQuizForExampleId } from '../../model/quizCards';
import { GrammarPanel } from '../GrammarPanel';
import { HighlightedEnglishText } from '../HighlightedEnglishText';
import { GrammarEyebrow } from './GrammarEyebrow';

/** What the lesson leaves free at its sides. */
const SIDE_MARGINS = 32;

interface GrammarItemContextStepProps {
  context: GrammarItemContext;
  /** They tell which words of a line carry the pattern when the line itself does not. */
  quizItems: GrammarQuizItem[];
  onContinue: () => void;
}

/** The pattern at work in up to three film scenes, to be swiped through and played in place. */
export function GrammarItemContextStep({ context, quizItems, onContinue }: GrammarItemContextStepProps) {
  const { t } = useTranslation();
  const { gold, progressDotInactive, textMuted } = useGrammarItemTheme();
  const { scenes, conceptKey } = context;
  // The width of a card, the snap interval and the division in `swipeEnd` all use this value; if
  // one differed, pages would stop off their edges or the wrong one would count as active. A
  // window of 390 gives pages of 358.
  const pageWidth = useWindowDimensions().width - SIDE_MARGINS;
  const [active, setActive] = useState(0);
  // Rounds to the nearest page, as the scroller may stop slightly off an edge: with pages of 358,
  // an offset of 700 is 1.96 pages and gives index 2. An index outside the scenes is ignored, so
  // the last active one stays.
  const swipeEnd = useSwipeEnd((offset) => {
    const index = Math.round(offset / pageWidth);
    if (index >= 0 && index < scenes.length) setActive(index);
  });
  // Has to come after the hooks, which must run in the same order on every render. Without scenes
  // nothing is drawn, not even the button.
  if (scenes.length === 0) return null;
  const hasSeveral = scenes.length > 1;
  return (
    <View className="flex-1 gap-4">
      <ScrollView className="flex-1" contentContainerClassName="gap-3 pb-2" showsVerticalScrollIndicator={false}>
        <GrammarEyebrow>{t('grammar_item.context_scene_label')}</GrammarEyebrow>
        {hasSeveral && (
          <AppText keepsLatinDigits className="text-sm font-bold" style={[ltrCenterText, { color: textMuted }]}>
            {t('grammar_item.scene_counter', { current: active + 1, total: scenes.length, latinDigits: true })}
          </AppText>
        )}
        <View style={LEFT_TO_RIGHT}>
          <ScrollView
            horizontal
            pagingEnabled
            snapToInterval={pageWidth}
            decelerationRate="fast"
            showsHorizontalScrollIndicator={false}
            style={LEFT_TO_RIGHT}
            {...swipeEnd}
          >
            {scenes.map((scene, index) => (
              <View key={scene.exampleId} style={{ width: pageWidth }}>
                <SceneCard scene={scene} conceptKey={conceptKey} isActive={index === active} quizItems={quizItems} />
              </View>
            ))}
          </ScrollView>
        </View>
        {hasSeveral && (
          <View className="flex-row justify-center gap-1.5" style={LEFT_TO_RIGHT}>
            {scenes.map(({ exampleId }, index) => (
              <View
                key={exampleId}
                className="h-1.5 rounded-full"
                style={
                  index === active
                    ? { width: 20, backgroundColor: gold }
                    : { width: 8, backgroundColor: progressDotInactive }
                }
              />
            ))}
          </View>
        )}
      </ScrollView>
      <GoldButton label={t('grammar_item.continue_to_quiz')} onPress={onContinue} />
    </View>
  );
}

/** The order of the scenes is that of the film lines, in both languages. */
const LEFT_TO_RIGHT = { direction: 'ltr' } as const;

interface SceneCardProps {
  scene: GrammarItemScene;
  /**
   * Joined with the example id to key the clip, and passed along when a quiz item is looked up.
   */
  conceptKey: string;
  /** Only this one's clip holds a stream. */
  isActive: boolean;
  /**
   * Should stay the same array between renders: a new one counts as a changed prop, and every card
   * would be redrawn on each swipe.
   */
  quizItems: GrammarQuizItem[];
}

/** Remembered, so that a swipe redraws only the two cards that it concerns. */
const SceneCard = memo(function SceneCard({ scene, conceptKey, isActive, quizItems }: SceneCardProps) {
  const { contentText } = useGrammarUiText();
  const { border, gold, surface, textSecondary } = useGrammarItemTheme();
  // The clip is enabled only on the active card and only if the scene has a video id; title and
  // line are drawn in either case.
  return (
    <View className="gap-3">
      <AppText className="text-sm" style={[contentText, { color: textSecondary }]}>
        {scene.videoTitle}
      </AppText>
      <GrammarInlineSceneVideo
        videoId={scene.videoId}
        clipStartSec={scene.timestampSec}
        enabled={isActive && scene.videoId !== ''}
        sceneKey={`${conceptKey}-${scene.exampleId}`}
        containerStyle={{
          width: '100%',
          aspectRatio: 16 / 9,
          borderRadius: 16,
          borderWidth: 1,
          borderColor: border,
          backgroundColor: surface,
        }}
      />
      <GrammarPanel tone="raised">
        <HighlightedEnglishText
          snippet={scene.subtitleSnippet}
          highlight={scene.highlightText || highlightFromQuiz(scene, conceptKey, quizItems)}
          textStyle={LINE}
          highlightStyle={{ color: gold }}
        />
      </GrammarPanel>
    </View>
  );
});

const LINE = { ...enContentText, fontSize: 16, lineHeight: 26 };

/**
 * The second source for the marked words, asked only when the scene has no highlight text. It
 * first picks the quiz item for this example, then looks in the subtitle line with that item's
 * English prompt and answer. When no item is found, the result is an empty string.
 */
function highlightFromQuiz(scene: GrammarItemScene, conceptKey: string, quizItems: GrammarQuizItem[]): string {
  const item = pickQuizForExampleId(quizItems, scene.exampleId, scene.subtitleSnippet, conceptKey);
  return item ? findHighlightInSentence(scene.subtitleSnippet, item.prompt_en, item.answer_en) : '';
}
