/*
 * Shows a stretch of a film with a play button over it and, in learn mode, the current line below.
 * The component itself keeps hardly any state: a `ClipPlayback` object drives the video player,
 * and the view reads its state by subscription. Presses, swipes, word selection and the parent's
 * ref all act on that same object. On each render the props are gathered into a setup, which an
 * effect passes on to the playback. The video player is either handed in and shared by several
 * clips or made for this one.
 */
import { useEffect, useImperativeHandle, useState, useSyncExternalStore, type Ref } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import { showErrorToast } from '@/core/showErrorToast';
import { useVideoPlayer, VideoView } from '@/platform/videoPlayer';
import type { VideoPlayer } from '@/platform/videoPlayerTypes';
import { CLIP_BUFFER } from '@/player/data/videoCache';
import { haptics } from '@/shell/kit/haptics';
import { LastDrag } from '@/shell/kit/lastDrag';
import { SwipeBadge, useSideSwipe } from '@/shell/kit/sideSwipe';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { ClipPlayback, type ClipSetup, type PathClipPlayOptions } from '../../data/clip/clipPlayback';
import { resolvePathClipCues, type PathClipCue, type PathClipMode, type PathClipWindow } from '../../model/pathClip';
import { ClipPlayButton, useClipButtonMotion } from './ClipPlayButton';
import { PathCaptionStage } from './PathCaptionStage';

export interface PathClipPlayerHandle {
  /** Plays a piece of the film once; not counted as a play. */
  playRange(startMs: number, endMs: number, options?: PathClipPlayOptions): void;
  playLoop(startMs: number, endMs: number): void;
  /**
   * The handle is the `ClipPlayback` itself, so these calls act on the same state as the button
   * does.
   */
  stop(): void;
  /** Waits while something lies over the clip … */
  hold(): void;
  /** … and goes on if it was playing then. */
  release(): void;
}

interface PathClipPlayerProps {
  ref?: Ref<PathClipPlayerHandle>;
  mode: PathClipMode;
  hlsUrl: string;
  startMs: number;
  endMs: number;
  /** The lines of the clip, for "learn". */
  cues?: readonly PathClipCue[];
  rate?: number;
  /** One piece of the clip: it is played over and over. */
  phraseWindowMs?: PathClipWindow | null;
  /** Shows the Persian line. */
  showFa?: boolean;
  onWordPress?: (word: string, sentence: string) => void;
  onPhraseSelect?: (phrase: string, sentence: string) => void;
  /** The learner began a play from its start. */
  onPlayCounted?: () => void;
  /** No further play may begin; one that was left in the middle may go on. */
  playDisabled?: boolean;
  onPlayBlocked?: () => void;
  blockedLabel?: string | null;
  style?: StyleProp<ViewStyle>;
  /** From `usePathClipVideo`, for a film that several clips show one after the other. */
  player?: VideoPlayer;
}

/** A player for clips of the path. It lives as long as the screen that asks for it. */
export const usePathClipVideo = (): VideoPlayer => useVideoPlayer({ muted: true, bufferSeconds: CLIP_BUFFER });

/** A piece of a film, with its lines below it while the learner works on them. */
export function PathClipPlayer({ player, ...clip }: PathClipPlayerProps) {
  // A hook may not be called conditionally, so the choice is made between two components. Going
  // from a given player to none, or back, mounts the view anew.
  return player ? <ClipPlayerView {...clip} player={player} isShared /> : <OwnClipPlayer {...clip} />;
}

const OwnClipPlayer = (clip: Omit<PathClipPlayerProps, 'player'>) => (
  <ClipPlayerView {...clip} player={usePathClipVideo()} isShared={false} />
);

type ClipPlayerViewProps = PathClipPlayerProps & { player: VideoPlayer; isShared: boolean };

function ClipPlayerView({
  ref,
  mode,
  hlsUrl,
  startMs,
  endMs,
  cues: givenCues,
  rate = 1,
  phraseWindowMs = null,
  showFa = true,
  onWordPress,
  onPhraseSelect,
  onPlayCounted,
  playDisabled = false,
  onPlayBlocked,
  blockedLabel,
  style,
  player,
  isShared,
}: ClipPlayerViewProps) {
  const { t } = useTranslation();
  const theme = usePathTheme();
  const cues = resolvePathClipCues(mode, givenCues);
  // The window is taken apart into two numbers and put together again below, so the setup depends
  // on its values and not on the identity of the parent's object. Without both numbers there is no
  // phrase.
  const phraseStart = phraseWindowMs?.startMs;
  const phraseEnd = phraseWindowMs?.endMs;
  const playback = useClipPlayback(player, {
    hlsUrl,
    isShared,
    clip: { startMs, endMs },
    phrase: phraseStart === undefined || phraseEnd === undefined ? null : { startMs: phraseStart, endMs: phraseEnd },
    cues,
    onFail: () => showErrorToast(t('path.errors.network')),
  });
  // Runs again for a new player too, which would not know the rate yet.
  useEffect(() => player.setPlaybackRate(rate), [player, rate]);
  // Parents get a new handle when the player changes, so they should read `ref.current` at the
  // time of the call and not keep it.
  useImperativeHandle(ref, () => playback, [playback]);

  // Both functions are passed without their object, so they must not depend on how they are
  // called. `getState` has to return the same object until something changes, or React would
  // render without end.
  const { isPlaying, isStarting, isHeld, activeCueIndex } = useSyncExternalStore(playback.subscribe, playback.getState);
  const isWaiting = useSyncExternalStore(player.onStatusChange, () => player.status === 'loading');
  // Loading alone does not make the button busy: a film may load before anyone has asked to play.
  // It is busy from the press until the start, and again when a running clip has to wait for data.
  const isBusy = isStarting || (isPlaying && isWaiting);
  // A clip left in the middle may go on even when further plays are disabled.
  const isBlocked = playDisabled && !isHeld;
  const button = useClipButtonMotion(isPlaying && !isBusy);
  const [lastSwipe] = useState(() => new LastDrag());

  const press = () => {
    // Presses are dropped while the film is being fetched. The end of a swipe can also arrive as a
    // press on the surface below it, and that must not toggle the clip.
    if (isBusy || lastSwipe.hasJustEnded()) return;
    if (isPlaying) {
      haptics.tap();
      playback.pause();
    } else if (isBlocked) {
      haptics.warning();
      button.shake();
      onPlayBlocked?.();
    } else {
      haptics.tap();
      button.pop();
      // Going on from the middle ends here, before the count. With two presses to pause and resume
      // a clip, `onPlayCounted` has still been called once.
      if (playback.resumeHeld()) return;
      // Counted before the film is known to play. The playback keeps a play that failed to load,
      // so the next press goes on with it above and is not counted again.
      onPlayCounted?.();
      playback.playWindow();
    }
  };

  // Swiping goes from line to line, so it needs lines, and it is off while one phrase is being
  // repeated.
  const canSwipe = mode === 'learn' && phraseWindowMs === null && cues.length > 0;
  const swipeTo = (step: 1 | -1) => {
    // Noted before seeking, so that the press after a swipe is dropped even if there was no
    // further line to go to.
    lastSwipe.end();
    if (playback.seekRelativeCue(step)) haptics.tap();
  };
  const swipe = useSideSwipe({ onStep: canSwipe ? swipeTo : undefined, onTouch: () => lastSwipe.begin() });
  // The index comes from the playback and the lines from the props. They can differ for a render
  // when the lines change, so `cue` may be undefined even with an index, and the caption below
  // checks both.
  const cue = activeCueIndex === null ? undefined : cues[activeCueIndex];
  // Touching a word holds the clip and a cancelled selection releases it. If a word or phrase was
  // chosen, the clip stays held until someone calls `release`, for instance the parent once its
  // sheet has closed.
  return (
    <View style={[styles.frame, { backgroundColor: theme.glassFill, borderColor: theme.glassBorder }, style]}>
      <GestureDetector gesture={swipe.gesture} touchAction="pan-y">
        <View collapsable={false} style={styles.video}>
          <VideoView player={player} contentFit="contain" style={styles.picture} />
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={t(isPlaying ? 'common.pause' : 'details.actions.play')}
            accessibilityState={{ disabled: isBlocked, busy: isBusy }}
            aria-busy={isBusy}
            onPress={press}
            onPressIn={() => !isBlocked && !isBusy && !isPlaying && button.sinkTo(1)}
            onPressOut={() => button.sinkTo(0)}
            style={styles.surface}
          >
            <ClipPlayButton motion={button} isBusy={isBusy} isBlocked={isBlocked} blockedLabel={blockedLabel} />
          </Pressable>
          {canSwipe && (
            <>
              <SwipeBadge side="left" flash={swipe.left} {...BADGE} style={[styles.badge, { left: 14 }]} />
              <SwipeBadge side="right" flash={swipe.right} {...BADGE} style={[styles.badge, { right: 14 }]} />
            </>
          )}
        </View>
      </GestureDetector>
      {mode === 'learn' && (
        <PathCaptionStage
          embedded
          cue={cue && activeCueIndex !== null ? { index: activeCueIndex, text: cue.text, textFa: cue.textFa } : null}
          cueCount={cues.length}
          showFa={showFa}
          onWordPress={onWordPress}
          onPhraseSelect={onPhraseSelect}
          onSelectionStart={playback.hold}
          onSelectionCancel={playback.release}
        />
      )}
    </View>
  );
}

/**
 * Keeps one playback for each player and feeds it the latest setup.
 */
function useClipPlayback(player: VideoPlayer, setup: ClipSetup): ClipPlayback {
  const [playback, setPlayback] = useState(() => new ClipPlayback(player, setup));
  // Setting state during render makes React repeat this render at once, before the children see a
  // playback that belongs to the old player.
  if (playback.player !== player) setPlayback(new ClipPlayback(player, setup));
  // What `attach` returns serves as the cleanup, on unmount and before another playback is
  // attached. This effect stands before the next one, so on mount a playback is attached before it
  // is updated.
  useEffect(() => playback.attach(), [playback]);
  // The setup may be a new object with the same contents, so `update` can be called when nothing
  // has really changed.
  useEffect(() => playback.update(setup), [playback, setup]);
  return playback;
}

const BADGE = { size: 26, color: '#FFFFFF' };

/**
 * The badges are centred by hand: `top` at 50% less 24, half of their height of 48. They take no
 * touches, so a press on them reaches the play surface beneath.
 */
const styles = StyleSheet.create({
  frame: { borderRadius: 18, borderWidth: 1, overflow: 'hidden' },
  // Films run left to right in every language.
  video: { direction: 'ltr', width: '100%', aspectRatio: 16 / 9, backgroundColor: '#000000' },
  picture: { width: '100%', height: '100%' },
  surface: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center' },
  badge: {
    position: 'absolute',
    top: '50%',
    marginTop: -24,
    width: 48,
    height: 48,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,0.55)',
    pointerEvents: 'none',
  },
});
