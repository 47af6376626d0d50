/*
 * Draws a review card that plays a film clip first and shows the meaning once the revealed prop
 * turns true. The card does not reveal itself: SceneAutoplay receives the clip, player, slot state
 * and first frame, and reports back through the listener callbacks, after which the parent changes
 * the prop. Playback progress travels separately, through a store that only PlaybackState reads,
 * so the whole card need not render for each step. One SceneAutoplay lives as long as the mounted
 * card, so each new turn needs a new mount.
 */
import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import { useEffect, useEffectEvent, useLayoutEffect, useState, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import { enContentText, ltrCenterText, rtlPersianHostStyle, rtlPersianTextStyle } from '@/core/text/textStyles';
import type { SceneClip } from '@/leitner/model/sceneClip';
import { splitOnWord } from '@/leitner/model/sceneCue';
import { VideoView } from '@/platform/videoPlayer';
import type { VideoPlayer } from '@/platform/videoPlayerTypes';
import { VideoBufferingLoader } from '@/player/ui/VideoBufferingLoader';
import { AppText } from '@/shell/kit/AppText';
import { useIsDark } from '@/shell/theme/useIsDark';
import { SceneAutoplay, type SceneListener } from '../../data/sceneAutoplay';
import type { SceneSlotState } from '../../data/sceneClipPool';
import { fitWord } from '../../model/fitWord';
import { SpeakButton } from '../SpeakButton';

/**
 * The inherited callbacks go to SceneAutoplay through useAutoplay; the remaining props are for
 * drawing.
 */
interface ReviewSceneCardProps extends SceneListener {
  /** Null while it is looked for. */
  clip: SceneClip | null;
  /**
   * While this is null the dark picture box keeps its place, without a VideoView in it.
   */
  player: VideoPlayer | null;
  /**
   * The value 'failed' hides the loader over the picture; undefined leaves it visible.
   */
  slotState: SceneSlotState | undefined;
  word: string;
  phonetic: string | null;
  meaning: string;
  definition: string | null;
  /**
   * Owned by the parent. It switches the header, the picture height, the line size and the panels
   * below, and it decides whether the grade bar accepts touches.
   */
  revealed: boolean;
  onSpeak: () => void;
  quickActions: ReactNode;
  /**
   * Stays mounted before the reveal too, but faded, hidden from screen readers and closed to
   * touches, so the layout keeps its foot.
   */
  gradeBar: ReactNode;
}

/** A card that begins with its film scene; the meaning follows when the scene has ended, or at a touch. */
export function ReviewSceneCard(props: ReviewSceneCardProps) {
  // The picture area is one button that skips the scene until the reveal. Afterwards it gives up
  // its role, label and press handler and stops being a single accessible element, so that a
  // screen reader can reach the replay button inside it.
  const { clip, player, slotState, word, phonetic, meaning, definition, revealed, onSpeak } = props;
  const { t } = useTranslation();
  // Limits the size of the word. In a window 390 wide, a revealed word gets 260 beside a phonetic
  // and 358 without one; before the reveal it gets 358 and starts from the larger size. Font
  // scaling is capped at 1 on these texts, as system enlargement would undo the fit.
  const { width } = useWindowDimensions();
  // Keeps at least 10 below the grade bar on screens without a bottom inset.
  const bottom = Math.max(useSafeAreaInsets().bottom, 10);
  // Passes all the props on, because the hook takes both the playback inputs and the callbacks
  // from them.
  const scene = useAutoplay(props);
  // Joins a subtitle that spans several rows into one: "come\n  here" becomes "come here". A
  // missing or blank line leaves a falsy value, which hides both the spoken line and its
  // translation.
  const line = clip?.lineText?.replace(/\s+/g, ' ').trim();
  return (
    <View className="flex-1 px-4">
      <ScrollView showsVerticalScrollIndicator={false} contentContainerClassName="grow gap-4 pb-4">
        {revealed ? (
          <View className="flex-row items-baseline justify-center gap-3 pt-1" style={{ direction: 'ltr' }}>
            <AppText
              accessibilityRole="header"
              maxFontSizeMultiplier={1}
              className="shrink text-center font-bold"
              style={[ltrCenterText, fitWord(word, 30, width - (phonetic ? 130 : 32))]}
            >
              {word}
            </AppText>
            {phonetic && (
              <AppText className="text-sm text-noka-text-secondary" style={enContentText}>
                {phonetic}
              </AppText>
            )}
          </View>
        ) : (
          <View className="items-center gap-2 pt-2">
            <AppText
              accessibilityRole="header"
              maxFontSizeMultiplier={1}
              className="w-full text-center font-bold"
              style={[ltrCenterText, fitWord(word, 44, width - 32)]}
            >
              {word}
            </AppText>
            <SpeakButton phonetic={phonetic} onPress={onSpeak} />
          </View>
        )}
        <Pressable
          accessibilityRole={revealed ? undefined : 'button'}
          accessibilityLabel={revealed ? undefined : t('review.sceneCard.skipA11y')}
          // Not disabled: that would hold for the button that plays the scene again, too.
          accessible={!revealed}
          tabIndex={revealed ? -1 : 0}
          onPress={revealed ? undefined : scene.autoplay.skip}
          className="gap-3"
        >
          <View className="overflow-hidden rounded-3xl bg-[#050d19]" style={{ height: revealed ? 150 : 196 }}>
            {player && (
              <VideoView
                player={player}
                contentFit="cover"
                onFirstFrame={scene.showPicture}
                style={{ width: '100%', height: '100%' }}
              />
            )}
            {clip?.title && (
              <View className="absolute left-3 top-3 max-w-[80%] rounded-full bg-black/55 px-3 py-1">
                <AppText numberOfLines={1} className="text-xs font-medium text-white" style={enContentText}>
                  {clip.title}
                </AppText>
              </View>
            )}
            <PlaybackState autoplay={scene.autoplay} revealed={revealed} hasFailed={slotState === 'failed'} />
          </View>
          {line ? <SpokenLine line={line} word={word} revealed={revealed} /> : null}
        </Pressable>
        {revealed ? (
          <>
            {line && clip?.lineTextFa ? (
              <View style={rtlPersianHostStyle}>
                <AppText
                  className="text-base leading-7 text-noka-text-secondary"
                  style={rtlPersianTextStyle({ textAlign: 'center' })}
                >
                  {clip.lineTextFa}
                </AppText>
              </View>
            ) : null}
            <MeaningPanel meaning={meaning} definition={definition} />
            {props.quickActions}
          </>
        ) : (
          <ListeningHint />
        )}
      </ScrollView>
      <View
        aria-hidden={!revealed}
        className={`gap-2.5 pt-2 ${revealed ? '' : 'pointer-events-none opacity-35'}`}
        style={{ paddingBottom: bottom }}
      >
        {revealed && (
          <AppText className="text-center text-sm text-noka-text-secondary">{t('review.sceneCard.question')}</AppText>
        )}
        {props.gradeBar}
      </View>
    </View>
  );
}

/** One for each card; it hears of every change and always speaks to the latest callbacks. */
function useAutoplay({ clip, player, slotState, revealed, ...listener }: ReviewSceneCardProps) {
  // The initialiser runs once, so this box keeps its identity for the life of the card and only
  // its content changes. The rest object also carries display props, but only the five listener
  // callbacks are read from it.
  const [listeners] = useState(() => ({ current: listener as SceneListener }));
  const [autoplay] = useState(
    () =>
      new SceneAutoplay({
        // Each wrapper looks up the callback when it is called. Passing listener.onReveal directly
        // would tie the scene to the closures of the first render.
        onReveal: () => listeners.current.onReveal(),
        onPlayed: (...facts) => listeners.current.onPlayed(...facts),
        onUnavailable: (...facts) => listeners.current.onUnavailable(...facts),
        onVideoRestarted: (...facts) => listeners.current.onVideoRestarted(...facts),
        onReplay: (...facts) => listeners.current.onReplay(...facts),
      }),
  );
  // Goes from false to true and is never reset here, so a card reused for another clip would claim
  // a picture it has not shown.
  const [firstFrameShown, setFirstFrameShown] = useState(false);
  // Changes the existing box instead of making a new one, since the wrappers above hold on to it.
  const listen = useEffectEvent(() => Object.assign(listeners, { current: listener }));
  // Has no dependency list, so it runs after every render. It must stay above the update effect:
  // layout effects of one component run in order, and update may call back at once, by which time
  // the new callbacks have to be in place.
  useLayoutEffect(() => void listen());
  // Before anything is drawn: a card whose clip has failed already becomes a classic one unseen.
  useLayoutEffect(
    () => autoplay.update({ clip, player, slotState, revealed, firstFrameShown }),
    [autoplay, clip, player, slotState, revealed, firstFrameShown],
  );
  // Ends the scene when the card unmounts; the autoplay object itself never changes, so this does
  // not run between renders.
  useEffect(() => () => autoplay.end(), [autoplay]);
  return { autoplay, showPicture: () => setFirstFrameShown(true) };
}

interface PlaybackStateProps {
  autoplay: SceneAutoplay;
  revealed: boolean;
  hasFailed: boolean;
}

/** What lies over the picture; only this is drawn anew while the scene plays. */
function PlaybackState({ autoplay, revealed, hasFailed }: PlaybackStateProps) {
  const { t } = useTranslation();
  // Subscribing here keeps frequent progress changes out of the parent, which would otherwise
  // redraw the video and texts with it.
  const { isPlaying, progress } = useStore(autoplay.playback);
  // Checked before revealed, so a replay after the reveal shows the progress bar and not the
  // replay button.
  if (isPlaying) {
    // The bar is full width and slides in from the left: progress 0 gives -100%, 0.25 gives -75%
    // and 1 gives 0%.
    return (
      <View className="absolute inset-x-0 bottom-0 h-1 overflow-hidden bg-white/20">
        <View
          className="h-full bg-noka-primary"
          style={{ transform: [{ translateX: `${Math.round(progress * 100) - 100}%` }] }}
        />
      </View>
    );
  }
  // Not playing and not yet revealed means that the scene is still awaited. After a failure the
  // loader is told to hide, as nothing more will come.
  if (!revealed) return <VideoBufferingLoader visible={!hasFailed} />;
  return (
    <View className="absolute inset-0 items-center justify-center bg-black/30">
      <Pressable
        accessibilityRole="button"
        hitSlop={8}
        onPress={autoplay.replay}
        className="min-h-11 flex-row items-center gap-2 rounded-full bg-black/60 px-5 active:opacity-80"
      >
        <RotateCcw size={16} color="#ffffff" />
        <AppText className="text-sm font-semibold text-white">{t('review.sceneCard.replay')}</AppText>
      </Pressable>
    </View>
  );
}

function SpokenLine({ line, word, revealed }: { line: string; word: string; revealed: boolean }) {
  // The highlighted word is given the same size again in its own style, so both must follow this
  // one value.
  const size = revealed ? { fontSize: 18, lineHeight: 27 } : { fontSize: 21, lineHeight: 31 };
  // The three parts are the text before the word, the word as it stands in the line, and the text
  // after it. Without a split the line is drawn whole, with no highlight.
  const parts = splitOnWord(line, word);
  return (
    <AppText className="px-1 text-center" style={[ltrCenterText, size]}>
      {parts ? (
        <>
          {parts[0]}
          <AppText className="bg-noka-primary font-bold text-noka-text-onSecondary" style={size}>
            {/* A blank that may break would stay on the line above, in gold. */}
            {`\u00A0${parts[1]}\u00A0`}
          </AppText>
          {parts[2]}
        </>
      ) : (
        line
      )}
    </AppText>
  );
}

/**
 * The meaning is laid out right to left and the definition with the English text style, so each
 * has its own style. A null definition leaves the meaning alone in the panel.
 */
function MeaningPanel({ meaning, definition }: { meaning: string; definition: string | null }) {
  const isDark = useIsDark();
  return (
    <View className="gap-2 rounded-3xl border border-noka-primary/30 bg-noka-primary/10 px-5 py-4">
      <View style={rtlPersianHostStyle}>
        <AppText
          maxFontSizeMultiplier={1.15}
          className={`font-bold ${isDark ? 'text-noka-primary' : 'text-noka-primary-dim'}`}
          style={rtlPersianTextStyle({ fontSize: 26, lineHeight: 42 })}
        >
          {meaning}
        </AppText>
      </View>
      {definition && (
        <AppText className="text-sm leading-5 text-noka-text-secondary" style={enContentText}>
          {definition}
        </AppText>
      )}
    </View>
  );
}

/**
 * Takes the place of the meaning until the reveal. The three bars are fixed decoration, hidden
 * from screen readers; the text beside them carries the message.
 */
function ListeningHint() {
  const { t } = useTranslation();
  return (
    <View className="flex-row items-center justify-center gap-3">
      <View aria-hidden className="flex-row items-center gap-1">
        {[10, 18, 13].map((height, index) => (
          <View key={index} className="w-1 rounded-full bg-noka-primary" style={{ height }} />
        ))}
      </View>
      <AppText className="shrink text-sm text-noka-text-secondary">{t('review.sceneCard.listen')}</AppText>
    </View>
  );
}
