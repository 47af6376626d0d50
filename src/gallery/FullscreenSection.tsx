/*
 * Runs the landscape controls without a film. Two made-up cues and fixed timeline values go in,
 * and the callbacks either change local state, such as the current line, or write a short word
 * after Done to prove that they were called. No clock runs, so playing changes the flag alone and
 * the line moves only on request.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { LandscapeOverlay } from '@/player/ui/landscape/LandscapeOverlay';
import { DirectionView } from '@/shell/direction/DirectionView';
import { AppText } from '@/shell/kit/AppText';
import { resolvePlayerChrome } from '@/shell/theme/playerChrome';
import { useIsDark } from '@/shell/theme/useIsDark';
import type { SubtitleCue } from '@/subtitles/model/cue';

/**
 * Times follow from the index: the first cue lasts from 0 to 900 ms, the second from 1000 to 1900,
 * with 100 ms between them. Both carry the phrase give up, though only the first text contains it.
 */
const LINES: SubtitleCue[] = [
  'All right, Sam, I give up. The old kettle never boils twice in this house, and you know it.',
  'So do I.',
].map((text, index) => ({
  index,
  startMs: index * 1000,
  endMs: index * 1000 + 900,
  text,
  textFa: 'خیلی خب، سم، تسلیم.',
  vocabTokenIndices: [],
  enrichedData: {
    collocations: [{ phrase: 'give up', meaning: '', explanation: '', type: 'PHRASAL_VERB' }],
    idioms: [],
  },
}));

/** What lies over a film that fills the screen. Make the window wider than tall. */
export function FullscreenSection() {
  const themeColors = resolvePlayerChrome(useIsDark() ? 'dark' : 'light');
  // An index into LINES, kept between 0 and 1 when the overlay asks for a step: from 1, a step of
  // 1 gives 2 and is cut back to 1. That upper bound is written as a number, so it has to grow
  // with the list.
  const [line, setLine] = useState(0);
  const [isPlaying, setPlaying] = useState(false);
  // Switched by the settings button, which opens no settings here.
  const [dualSubtitles, setDual] = useState(false);
  // Holds the last reported action only; a word that was opened appears as its phrase with the
  // selection source in brackets.
  const [done, setDone] = useState('');
  // The same moment stands here in two units, 63 seconds and 63_000 ms, as does the length, 301
  // seconds and 301_000 ms; change them in pairs. The shared values are hooks, so they have to be
  // created on every render in the same order, and none may become conditional.
  const timeline = {
    sliderProgressSecondsSV: useSharedValue(63),
    sliderMinSecondsSV: useSharedValue(0),
    sliderMaxSecondsSV: useSharedValue(301),
    isScrubbingSV: useSharedValue(0),
    positionMs: useSharedValue(63_000),
    lengthMs: useSharedValue(301_000),
    setSeen: () => undefined,
  };
  return (
    <>
      <AppText>Done: {done}</AppText>
      <View className="h-[390px] overflow-hidden bg-slate-700">
        <DirectionView rtl={false}>
          <LandscapeOverlay
            cue={LINES[line] ?? null}
            settings={{
              subtitleSize: 'normal',
              subtitleColor: 'white',
              phraseHighlightStyle: 'boxed',
              showTargetVocabHighlights: true,
              showLeitnerAddedHighlights: true,
            }}
            themeColors={themeColors}
            addedWordKeys={new Map([['kettle', 'word']])}
            selectedGroupId={null}
            dualSubtitles={dualSubtitles}
            timeline={timeline}
            sliderHandlers={{}}
            isPlaying={isPlaying}
            onSeekRelativeCue={(step) => setLine(Math.min(1, Math.max(0, line + step)))}
            onPauseVideo={() => setPlaying(false)}
            onResumePlaybackAfterSelectionPause={() => setDone('goes on')}
            onOpenWordDetails={({ phrase, selectionSource }) => setDone(`${phrase} (${selectionSource})`)}
            onOpenSettings={() => setDual(!dualSubtitles)}
            onSeekBack={() => setDone('back')}
            onTogglePlay={() => setPlaying(!isPlaying)}
            onSeekForward={() => setDone('forward')}
            onExitLandscape={() => setDone('left')}
          />
        </DirectionView>
      </View>
    </>
  );
}
