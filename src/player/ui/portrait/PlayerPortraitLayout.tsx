/*
 * Arranges the upright player: the stage and the list share the column, while the progress note
 * and the deck are laid over it. The list takes the height that the stage leaves and runs on
 * beneath the deck, so its own bottom padding has to keep the last lines reachable. The deck
 * stands above the note in the stacking order, and it is mounted even when it is not shown.
 */
import { BlurView } from 'expo-blur';
import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, { type AnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { DirectionView } from '@/shell/direction/DirectionView';
import { AppText } from '@/shell/kit/AppText';
import { ThemedStatusBar } from '@/shell/kit/ThemedStatusBar';
import type { PlayerChrome } from '@/shell/theme/playerChrome';

interface PlayerPortraitLayoutProps {
  themeColors: PlayerChrome;
  stage: ReactNode;
  list?: ReactNode;
  deck: ReactNode;
  /** What is being done with the subtitles right now. */
  subtitleProgress: string | null;
  /** A deck that is out of sight stays and keeps its size, and lets touches through to the list. */
  isDeckShown: boolean;
  deckStyle: AnimatedStyle<ViewStyle>;
}

/** The player held upright: picture, lines, and the controls over their lower end. Always from left to right. */
export function PlayerPortraitLayout({
  themeColors,
  stage,
  list,
  deck,
  subtitleProgress,
  isDeckShown,
  deckStyle,
}: PlayerPortraitLayoutProps) {
  // Applied as padding on the outer view, which moves the stage below the status bar. The deck is
  // positioned absolutely from the lower edge, so this does not shift it.
  const { top } = useSafeAreaInsets();
  return (
    <DirectionView rtl={false}>
      <View className="flex-1" style={{ backgroundColor: themeColors.bg, paddingTop: top }}>
        <ThemedStatusBar />
        {stage}
        <View className="min-h-0 flex-1">{list}</View>
        {subtitleProgress !== null && <SubtitleProgress text={subtitleProgress} themeColors={themeColors} />}
        <Animated.View
          className={`absolute inset-x-0 bottom-0 z-30 ${isDeckShown ? '' : 'pointer-events-none'}`}
          style={deckStyle}
        >
          {deck}
        </Animated.View>
      </View>
    </DirectionView>
  );
}

/**
 * Floats over the column without moving it and lets touches through. Its top edge lies at 36% of
 * the container, so at 288 in one that is 800 high. The polite live region has a changed text
 * announced without interrupting speech.
 */
const SubtitleProgress = ({ text, themeColors }: { text: string; themeColors: PlayerChrome }) => (
  <View
    accessibilityLiveRegion="polite"
    className={`pointer-events-none absolute inset-x-4 top-[36%] z-10 overflow-hidden rounded-2xl border ${themeColors.isDark ? 'border-white/10' : 'border-slate-900/10'}`}
  >
    <BlurView intensity={70} tint={themeColors.blurTint} style={StyleSheet.absoluteFill} />
    <View
      className={`flex-row items-center justify-center gap-3 px-4 py-3 ${themeColors.isDark ? 'bg-black/40' : 'bg-white/85'}`}
    >
      <ActivityIndicator color={themeColors.primary} />
      <AppText className="text-sm" style={{ color: themeColors.textPrimary }}>
        {text}
      </AppText>
    </View>
  </View>
);
