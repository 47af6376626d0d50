/*
 * Stacks a full-screen film view, a buffering indicator and the caller's children in that order,
 * so that the children are drawn over both. The film is fitted whole into an absolutely filled
 * area and takes no room from its siblings. The layout holds no state, and its direction is fixed
 * left to right whatever the interface language is.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { VideoView } from '@/platform/videoPlayer';
import type { VideoPlayer } from '@/platform/videoPlayerTypes';
import { DirectionView } from '@/shell/direction/DirectionView';
import { ThemedStatusBar } from '@/shell/kit/ThemedStatusBar';
import type { PlayerChrome } from '@/shell/theme/playerChrome';
import { VideoBufferingLoader } from '../VideoBufferingLoader';

interface PlayerLandscapeLayoutProps {
  player: VideoPlayer;
  themeColors: PlayerChrome;
  showBuffering: boolean;
  /** The overlay, and the settings while they are open. */
  children: ReactNode;
}

/** A film that fills the screen, whichever way the phone is held. */
export function PlayerLandscapeLayout({ player, themeColors, showBuffering, children }: PlayerLandscapeLayoutProps) {
  return (
    <DirectionView rtl={false}>
      <View className="flex-1" style={{ backgroundColor: themeColors.bg }}>
        <ThemedStatusBar />
        <VideoView player={player} contentFit="contain" style={StyleSheet.absoluteFill} />
        <VideoBufferingLoader visible={showBuffering} accentColor={themeColors.primary} />
        {children}
      </View>
    </DirectionView>
  );
}
