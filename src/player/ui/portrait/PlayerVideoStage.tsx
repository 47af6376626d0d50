import type { ReactNode } from 'react';
import { View } from 'react-native';
import { VideoView } from '@/platform/videoPlayer';
import type { VideoPlayer } from '@/platform/videoPlayerTypes';
import { AppText } from '@/shell/kit/AppText';
import { VideoBufferingLoader } from '../VideoBufferingLoader';
import { VideoSurface } from '../VideoSurface';
import { PlayerTopBar, type PlayerTopBarProps } from './PlayerTopBar';

/** The top bar lies over the first part of the stage. */
const PICTURE_TOP = 30;
const PICTURE_PROPORTION = 9 / 16;

interface PlayerVideoStageProps extends PlayerTopBarProps {
  width: number;
  height: number;
  player: VideoPlayer;
  /** Why the film does not play. */
  playbackPlaceholderMessage?: string | null;
  showBuffering: boolean;
  onVideoSurfacePress: () => void;
  onTogglePlay: () => void;
  /** To the next line (1) or the one before (−1). */
  onSeekRelativeCue?: (step: 1 | -1) => void;
  /** Drawn over the lower edge of the picture. */
  children?: ReactNode;
}

/** The picture with what lies over it, while the player is held upright. */
export function PlayerVideoStage({
  width,
  height,
  player,
  playbackPlaceholderMessage,
  showBuffering,
  onVideoSurfacePress,
  onTogglePlay,
  onSeekRelativeCue,
  children,
  ...topBar
}: PlayerVideoStageProps) {
  const { themeColors } = topBar;
  // On a low screen the list would cover the lower edge of a picture that hangs so deep.
  const pictureTop = Math.max(0, Math.min(PICTURE_TOP, (height - width * PICTURE_PROPORTION) / 2));
  const message = playbackPlaceholderMessage?.trim();
  return (
    <View style={{ width, height }}>
      <VideoView
        player={player}
        contentFit="contain"
        style={{ position: 'absolute', top: pictureTop, width, height }}
      />
      <View className="absolute inset-x-0 bottom-0 z-10" style={{ top: PICTURE_TOP }}>
        <VideoSurface
          themeColors={themeColors}
          onPress={onVideoSurfacePress}
          onTogglePlay={onTogglePlay}
          onSeekRelativeCue={onSeekRelativeCue}
        />
      </View>
      {message && (
        <View
          role="alert"
          className={`pointer-events-none absolute inset-x-2 z-11 rounded-2xl border px-4 py-3 ${themeColors.isDark ? 'border-white/10 bg-black/75' : 'border-slate-900/10 bg-[#FAFAF9]/92'}`}
          style={{ top: 0.42 * height + 36 }}
        >
          <AppText className="text-center text-sm" style={{ color: themeColors.textPrimary }}>
            {message}
          </AppText>
        </View>
      )}
      <VideoBufferingLoader visible={showBuffering} accentColor={themeColors.primary} />
      {children}
      <PlayerTopBar {...topBar} />
    </View>
  );
}
