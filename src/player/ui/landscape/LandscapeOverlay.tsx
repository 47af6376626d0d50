/*
 * Stacks what lies over a fullscreen film: the touch surface, the fading controls, the spoken line
 * and a drawer with its meaning. One `chrome` object is shared by the surface and both groups of
 * controls, so they show and hide together. Touching a line or asking for its meaning pauses the
 * film, and ending either calls the matching resume. Two pieces of state keep a line apart from
 * the film while the learner is busy with it.
 */
import Languages from 'lucide-react-native/icons/languages';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AppText } from '@/shell/kit/AppText';
import { boxNone } from '@/shell/kit/boxNone';
import { SideDrawer } from '@/shell/kit/SideDrawer';
import { usePortraitPlayerStore } from '@/subtitles/data/portraitPlayerStore';
import type { SubtitleCue } from '@/subtitles/model/cue';
import type { WordSelection } from '@/subtitles/model/wordSelection';
import { DualSubtitleBar } from '@/subtitles/ui/DualSubtitleBar';
import { LandscapeSubtitleLine } from '@/subtitles/ui/landscape/LandscapeSubtitleLine';
import { LineButton } from '@/subtitles/ui/LineButton';
import { LineMeaningCard } from '@/subtitles/ui/LineMeaning';
import type { CueWordsLook } from '@/subtitles/ui/presentCueTokens';
import { usePortraitChrome } from '../portrait/usePortraitChrome';
import { VideoSurface } from '../VideoSurface';
import {
  LandscapeControls,
  LandscapeTransport,
  type LandscapeControlsProps,
  type LandscapeTransportProps,
} from './LandscapeControls';

interface LandscapeOverlayProps extends CueWordsLook, Omit<LandscapeControlsProps & LandscapeTransportProps, 'chrome'> {
  /** The spoken line. */
  cue: SubtitleCue | null;
  /**
   * When it is on, `textFa` stands under the line and the space for lines is at least 124 high.
   * When it is off, the space is at least 84, and a button opens the meaning, provided that
   * `textFa` is not blank.
   */
  dualSubtitles: boolean;
  /** To the next line (1) or the one before (−1). */
  onSeekRelativeCue?: (step: 1 | -1) => void;
  /**
   * Each call here is answered by `onResumePlaybackAfterSelectionPause`, at the end of the touch
   * or when the drawer closes. A new way to pause needs its own way back.
   */
  onPauseVideo: () => void;
  onResumePlaybackAfterSelectionPause: () => void;
  onOpenWordDetails: (selection: WordSelection) => void;
}

/** Everything that lies over a film which fills the screen. */
export function LandscapeOverlay({
  cue: spokenCue,
  dualSubtitles,
  onSeekRelativeCue,
  onPauseVideo,
  onResumePlaybackAfterSelectionPause,
  onOpenWordDetails,
  settings,
  addedWordKeys,
  selectedGroupId,
  ...controls
}: LandscapeOverlayProps) {
  const { t } = useTranslation();
  // The width is part of the subtitle line's key. The height sets the band for swipes: at 400 it
  // reaches from 100 to 300, which leaves out the upper and lower quarters.
  const { width, height } = useWindowDimensions();
  // Both sides take the larger inset: with 44 on the left and 0 on the right, each side is 64. A
  // margin per side would move the line off the middle.
  const insets = useSafeAreaInsets();
  const { themeColors } = controls;
  // The same on both sides: the line stands under the middle of the picture.
  const side = 20 + Math.max(insets.left, insets.right);
  // Made once here and handed down. Were each group of controls to make its own, a press on the
  // picture would not reach them all.
  const chrome = usePortraitChrome({ isHidden: false });
  /** A line stays while a finger is on its words, also when it has just ended. */
  const [touchedCue, setTouchedCue] = useState<SubtitleCue | null>(null);
  const cue = touchedCue ?? spokenCue;
  /** The line that was asked about, also when another follows before the film has stopped. */
  const [meaning, setMeaning] = useState({ isOpen: false, textFa: '' });
  /** They keep the room that most of them need: else the round buttons would leave the finger that presses them again. */
  const hasLines = usePortraitPlayerStore((state) => state.cues.length > 0);
  // The order is the stacking: the touch surface comes first and lies under the rest. The
  // containers above it carry `boxNone`, so a touch beside their contents still reaches the
  // surface. Without it, the box around the lines would cover most of the picture.
  return (
    <View className="absolute inset-0" style={boxNone}>
      <VideoSurface
        themeColors={themeColors}
        onPress={chrome.toggle}
        onTogglePlay={controls.onTogglePlay}
        onSeekRelativeCue={onSeekRelativeCue}
        swipeBand={{ from: 0.25 * height, to: 0.75 * height }}
      />
      <LandscapeControls {...controls} chrome={chrome} />
      <View
        className="absolute z-60"
        style={[boxNone, { top: insets.top, left: side, right: side, bottom: Math.max(insets.bottom + 46, 62) }]}
      >
        <LandscapeTransport {...controls} chrome={chrome} />
        <View className="justify-end" style={[boxNone, hasLines && { minHeight: dualSubtitles ? 124 : 84 }]}>
          {cue && (
            <View style={boxNone}>
              <View className="px-24" style={boxNone}>
                <LandscapeSubtitleLine
                  // Made anew when the phone is turned: a browser does not tell of words that have only moved.
                  key={`${cue.startMs} ${width}`}
                  cue={cue}
                  settings={settings}
                  themeColors={themeColors}
                  addedWordKeys={addedWordKeys}
                  selectedGroupId={selectedGroupId}
                  onTouch={() => {
                    // The line on the screen is kept, which may no longer be the spoken one. Its
                    // key does not change, so the words under the finger are not mounted anew.
                    setTouchedCue(cue);
                    onPauseVideo();
                  }}
                  onTouchEnd={() => {
                    // Back to null, so that the overlay follows the spoken line again; a line left
                    // here would stay for good.
                    setTouchedCue(null);
                    onResumePlaybackAfterSelectionPause();
                  }}
                  onOpenWordDetails={onOpenWordDetails}
                />
              </View>
              <DualSubtitleBar
                visible={dualSubtitles}
                textFa={cue.textFa}
                subtitleSize={settings.subtitleSize}
                subtitleColor={settings.subtitleColor}
              />
              {!dualSubtitles && cue.textFa?.trim() && (
                <View className="absolute bottom-0 right-9">
                  <View className="absolute inset-2 rounded-full" style={{ backgroundColor: themeColors.glass }} />
                  <LineButton
                    icon={Languages}
                    label={t('player.subtitles.line_general_meaning_a11y')}
                    onPress={() => {
                      onPauseVideo();
                      // The text is copied, not looked up later, so the drawer does not depend on
                      // which line is shown.
                      setMeaning({ isOpen: true, textFa: cue.textFa ?? '' });
                    }}
                    themeColors={themeColors}
                  />
                </View>
              )}
            </View>
          )}
        </View>
      </View>
      <SideDrawer
        open={meaning.isOpen}
        themeColors={themeColors}
        onClose={() => {
          // Only `isOpen` changes. The text stays, so the card is not emptied while the drawer
          // closes, and the next question replaces it.
          setMeaning({ ...meaning, isOpen: false });
          onResumePlaybackAfterSelectionPause();
        }}
      >
        <AppText accessibilityRole="header" className="px-4 pb-3 pt-2 text-xl font-bold">
          {t('player.subtitles.line_general_meaning_title')}
        </AppText>
        <ScrollView
          showsVerticalScrollIndicator={false}
          contentContainerStyle={{ paddingHorizontal: 16, paddingBottom: Math.max(insets.bottom, 20) }}
        >
          <LineMeaningCard textFa={meaning.textFa} />
        </ScrollView>
      </SideDrawer>
    </View>
  );
}
