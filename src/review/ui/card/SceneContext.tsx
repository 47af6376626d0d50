/*
 * Shows where a word was saved: a clip, the times of its scene and, if there is one, the subtitle
 * line. The clip is mounted only after the answer has been revealed for a while; until then, and
 * again as soon as the answer is hidden, a plain box stands in its place. The subtitle starts
 * covered, and one tap opens it and makes its words explorable. The two lookup handlers pass
 * untouched through SceneContext and SavedSubtitle to SentenceToExplore.
 */
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { formatDurationMmSs } from '@/core/text/clocks';
import { enContentText } from '@/core/text/textStyles';
import { useAppInteger } from '@/shell/i18n/useAppInteger';
import { AppText } from '@/shell/kit/AppText';
import type { HeadScene } from '../../data/useHeadScene';
import type { ReviewCard } from '../../model/reviewCard';
import { SceneClipSurface } from '../SceneClipSurface';
import { SectionLabel } from './SectionLabel';
import { SentenceToExplore, type ExploreSentence } from './SentenceToExplore';

/** The answer has come to rest by then. */
const CLIP_AFTER_MS = 300;

interface SceneContextProps extends ExploreSentence {
  card: ReviewCard;
  scene: HeadScene;
  isRevealed: boolean;
  playRingActive?: boolean;
  onPlay?: () => void;
}

/** Where the learner met the word: the clip, its place in the film, and its line. */
export function SceneContext({ card, scene, isRevealed, playRingActive, onPlay, ...explore }: SceneContextProps) {
  const { t } = useTranslation();
  const hasClip = useLater(isRevealed, CLIP_AFTER_MS);
  // Formats one digit at a time below, so colons, leading zeros and signs keep their places:
  // "01:05" is replaced digit by digit and never read as a number.
  const number = useAppInteger();
  // Letters among them would bring the Latin font, and with it other digits than those of the line above.
  const withOwnDigits = (text: string) => text.replace(/\d/g, (digit) => number(Number(digit)));
  const window = `${formatDurationMmSs(card.sceneWindowStart)} - ${formatDurationMmSs(card.sceneWindowEnd)}`;
  // A line of nothing but spaces trims to an empty string, which counts as no subtitle.
  const line = card.contextSentence?.trim();
  return (
    <View className="gap-2">
      <SectionLabel>{t('review.sections.scene_context')}</SectionLabel>
      <View className="overflow-hidden rounded-2xl border border-noka-surface-outlineVariant/50">
        {hasClip ? (
          <SceneClipSurface scene={scene} playRingActive={playRingActive} onPlay={onPlay} />
        ) : (
          <View className="aspect-video w-full bg-noka-text-secondary/15" />
        )}
        <View className="gap-1 px-3.5 py-3">
          <AppText className="text-sm font-medium">
            {`${t('review.scene.play_saved_scene')} (${withOwnDigits(formatDurationMmSs(card.sceneLabelTimestamp ?? 0))})`}
          </AppText>
          <AppText className="text-xs text-noka-text-secondary" style={enContentText}>
            {withOwnDigits(scene.playback?.kind === 'legacy' ? `${window}  (-4s/+4s)` : window)}
          </AppText>
          {line ? <SavedSubtitle key={line} line={line} {...explore} /> : null}
        </View>
      </View>
    </View>
  );
}

/** Covered at first, so that the learner listens. */
function SavedSubtitle({ line, ...explore }: ExploreSentence & { line: string }) {
  const { t } = useTranslation();
  // Lives as long as the mounted subtitle. SceneContext uses the line as its key, so another line
  // mounts anew and is covered again. While covered, the sentence is disabled and hidden from
  // screen readers, and the press goes to the cover.
  const [isCovered, setIsCovered] = useState(true);
  return (
    <View className="mt-2 gap-1.5">
      <AppText className="text-xs text-noka-text-secondary">{t('review.scene.saved_subtitle')}</AppText>
      <Pressable
        accessibilityRole={isCovered ? 'button' : undefined}
        disabled={!isCovered}
        onPress={() => setIsCovered(false)}
        className="min-h-12 justify-center overflow-hidden rounded-xl bg-noka-text-secondary/10 px-3 py-2"
      >
        <View aria-hidden={isCovered}>
          <SentenceToExplore sentence={line} disabled={isCovered} {...explore} />
        </View>
        {isCovered && (
          <View className="absolute inset-0 items-center justify-center bg-noka-surface-container px-3">
            <AppText className="text-center text-sm font-medium">{t('review.scene.tap_to_reveal_subtitle')}</AppText>
          </View>
        )}
      </Pressable>
    </View>
  );
}

/** Follows a switch that is on, some time later; off at once. */
function useLater(isOn: boolean, delayMs: number): boolean {
  const [isLate, setIsLate] = useState(false);
  useEffect(() => {
    // While off there is no timer to start or clear.
    if (!isOn) return undefined;
    const timer = setTimeout(() => setIsLate(true), delayMs);
    // Runs when the switch goes off, the delay changes or the component unmounts. Resetting the
    // state makes the next reveal wait the full delay again.
    return () => {
      clearTimeout(timer);
      setIsLate(false);
    };
  }, [isOn, delayMs]);
  // In the render where the switch goes off, isLate is still true, because the cleanup runs later.
  // Requiring both turns the result off in that same render.
  return isOn && isLate;
}
