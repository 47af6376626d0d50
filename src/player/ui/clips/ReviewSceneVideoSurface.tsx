/*
 * Shows a scene's video with its controls layered on top: a loading ring, and over it either a
 * full-size pause area or a panel with the play button and whatever keeps the scene from playing.
 * It keeps no state of its own. The caller owns the player, passes in what is playing or loading,
 * and gets each tap back through a callback, so the picture changes only when new props arrive.
 */
import Play from 'lucide-react-native/icons/play';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View, type StyleProp, type ViewStyle } from 'react-native';
import { VideoView } from '@/platform/videoPlayer';
import type { VideoPlayer } from '@/platform/videoPlayerTypes';
import { AttentionRing } from '@/shell/coach/AttentionRing';
import { OnboardingCoachArrow } from '@/shell/coach/OnboardingCoachArrow';
import { AppText } from '@/shell/kit/AppText';
import { Colors } from '@/shell/theme/colors';
import { VideoBufferingLoader } from '../VideoBufferingLoader';

export interface ReviewSceneVideoSurfaceProps {
  player: VideoPlayer;
  isScenePlaying: boolean;
  isSceneLoading?: boolean;
  canPlayStreaming: boolean;
  /** What there is to say about the stream. */
  sceneStreamStatusLine: string | null;
  /** Said while it loads and there is no status line. */
  loadingA11y?: string;
  /** The video's details were refused for want of a valid session. */
  isPlaybackUnauthorized: boolean;
  /** The video's details could not be had. */
  playbackQueryIsError: boolean;
  onRetryRefetch: () => void;
  onOverlayPlay: () => void;
  /**
   * Can be called only while the scene plays and the stream is playable, as the pause area is not
   * mounted otherwise.
   */
  onPauseTap: () => void;
  /**
   * Called by a press on the sign-in button, not by the refusal itself.
   */
  onUnauthorized: () => void;
  /** Points at the play button. */
  playRingActive?: boolean;
  containerClassName?: string;
  containerStyle?: StyleProp<ViewStyle>;
}

/** A scene clip with its play button; a tap on the playing picture pauses it. */
export function ReviewSceneVideoSurface({
  player,
  isScenePlaying,
  isSceneLoading = false,
  canPlayStreaming,
  containerClassName = 'h-64 w-full',
  containerStyle,
  onPauseTap,
  ...panel
}: ReviewSceneVideoSurfaceProps) {
  const { t } = useTranslation();
  // Both conditions are needed for the pause area: if the stream stops being playable while
  // isScenePlaying is still true, the panel comes back with its message. The panel's canPlay also
  // takes in loading, so a playable stream that is still loading gives a disabled play button.
  return (
    <View className={`overflow-hidden bg-black ${containerClassName}`} style={containerStyle}>
      <VideoView player={player} contentFit="cover" style={{ width: '100%', height: '100%' }} />
      <VideoBufferingLoader visible={isSceneLoading} />
      {isScenePlaying && canPlayStreaming ? (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('common.pause')}
          onPress={onPauseTap}
          className="absolute inset-0"
        />
      ) : (
        <WaitingPanel {...panel} isSceneLoading={isSceneLoading} canPlay={canPlayStreaming && !isSceneLoading} />
      )}
    </View>
  );
}

/**
 * Leaves out what the surface uses itself and adds canPlay, which already has the loading state
 * worked in. The container props remain in the type but are optional, and the surface does not
 * pass them on.
 */
type WaitingPanelProps = Omit<
  ReviewSceneVideoSurfaceProps,
  'player' | 'isScenePlaying' | 'canPlayStreaming' | 'onPauseTap'
> & { canPlay: boolean };

function WaitingPanel({
  isSceneLoading = false,
  canPlay,
  sceneStreamStatusLine,
  loadingA11y,
  isPlaybackUnauthorized,
  playbackQueryIsError,
  onRetryRefetch,
  onOverlayPlay,
  onUnauthorized,
  playRingActive = false,
}: WaitingPanelProps) {
  const { t } = useTranslation();
  // The status line goes first, and the loading text fills in only while the scene loads. With a
  // line present during loading, the line is shown and loadingA11y is not.
  const status = sceneStreamStatusLine || (isSceneLoading ? loadingA11y : null);
  // An unauthorized refusal may come with the error flag set as well, as it does from
  // FilmClipSurface. Asking for it first shows the sign-in button alone, without a retry beside
  // it. The coach arrow and the ring wait for canPlay, so they do not point at a button that
  // cannot be pressed.
  return (
    <View className="absolute inset-0 items-center justify-center gap-2 bg-noka-scrim-black30 px-6">
      {status && (
        // Under the ring that turns in the middle.
        <AppText
          numberOfLines={4}
          className={`text-center text-xs font-medium text-white ${isSceneLoading ? 'absolute inset-x-6 bottom-4' : ''}`}
        >
          {status}
        </AppText>
      )}
      {isPlaybackUnauthorized ? (
        <>
          <AppText className="text-center text-[11px] text-white/90">{t('library.unauthorizedSubtitle')}</AppText>
          <PillButton label={t('library.signInAgainCta')} onPress={onUnauthorized} className="bg-noka-primary" />
        </>
      ) : (
        playbackQueryIsError && (
          <PillButton
            label={t('details.retry')}
            onPress={onRetryRefetch}
            className="border border-white/40 bg-noka-scrim-black55"
          />
        )
      )}
      <View className="items-center">
        <OnboardingCoachArrow visible={playRingActive && canPlay} layout="inline" />
        <PlayButton canPlay={canPlay} isBusy={isSceneLoading} onPress={onOverlayPlay}>
          <AttentionRing active={playRingActive && canPlay} />
        </PlayButton>
      </View>
    </View>
  );
}

/**
 * The shape and text style are fixed here, while className brings the fill and border that set one
 * use apart from another. The hit slop widens the touch area by 8 on each side, as the pill itself
 * is small.
 */
const PillButton = ({ label, onPress, className }: { label: string; onPress: () => void; className: string }) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={label}
    hitSlop={8}
    onPress={onPress}
    className={`rounded-full px-4 py-2 active:opacity-80 ${className}`}
  >
    <AppText className="text-xs font-semibold text-white">{label}</AppText>
  </Pressable>
);

interface PlayButtonProps {
  canPlay: boolean;
  /**
   * Only told to screen readers; whether the button can be pressed depends on canPlay alone.
   */
  isBusy: boolean;
  onPress: () => void;
  children: ReactNode;
}

/**
 * Stays in place when it cannot be used, dimmed and disabled, so the panel keeps its layout while
 * a clip loads or is refused. The disabled state is also given to screen readers.
 */
function PlayButton({ canPlay, isBusy, onPress, children }: PlayButtonProps) {
  const { t } = useTranslation();
  const { onPrimary } = Colors.noka.text;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('details.actions.play')}
      accessibilityState={{ disabled: !canPlay, busy: isBusy }}
      disabled={!canPlay}
      hitSlop={8}
      onPress={onPress}
      className={`size-12 items-center justify-center rounded-full border border-noka-overlay-onMediaDim bg-noka-scrim-black55 active:opacity-80 ${canPlay ? '' : 'opacity-45'}`}
    >
      {children}
      <Play size={18} color={onPrimary} fill={onPrimary} />
    </Pressable>
  );
}
