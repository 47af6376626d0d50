/*
 * Draws 2,000 made-up subtitle lines in the app's own list and lets a measurement choose the
 * spoken one. A call of the global function writes the index to a store and to a shared value; the
 * list gets both through its rows, and the hook that follows the spoken line reads the store.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { makeMutable } from 'react-native-reanimated';
import { resolvePlayerChrome } from '@/shell/theme/playerChrome';
import { createActiveCueStore } from '@/subtitles/data/activeCueStore';
import type { SubtitleCue } from '@/subtitles/model/cue';
import { SubtitleList } from '@/subtitles/ui/list/SubtitleList';
import { useSubtitleAutoFollow } from '@/subtitles/ui/list/useSubtitleAutoFollow';

const cues: SubtitleCue[] = Array.from({ length: 2000 }, (_, index) => ({
  index,
  startMs: index * 2000,
  endMs: index * 2000 + 1900,
  text: `Line ${index}: I told you the old kettle never boils twice.`,
  vocabTokenIndices: [4],
  enrichedData: { collocations: [], idioms: [] },
}));
const activeCueStore = createActiveCueStore();
const activeCueIndexSV = makeMutable(-1);
const nothing = () => undefined;

/** The page of `npm run bench` with the lines of a long film; a global function makes one of them the spoken one. */
export default function LinesBench() {
  // Kept in state so that the rows get the same object at each render; a new one could make them
  // draw again and spoil a count of changed rows.
  const [rows] = useState({
    activeCueStore,
    activeCueIndexSV,
    settings: {
      subtitleSize: 'normal' as const,
      subtitleColor: 'white' as const,
      phraseHighlightStyle: 'boxed' as const,
      listLayout: 'classic' as const,
      showTargetVocabHighlights: true,
      showLeitnerAddedHighlights: true,
    },
    themeColors: resolvePlayerChrome('dark'),
    addedWordKeys: new Map(),
    selectedGroupId: null,
    showLineMeaningControl: true,
    showLineRepeatControl: false,
    onSeekToCue: nothing,
    onPauseVideo: nothing,
    onOpenWordDetails: nothing,
    onOpenLineMeaning: nothing,
    onToggleLineRepeat: nothing,
    setGestureActive: nothing,
  });
  // The sizes belong together: 252 above, a row of 96 and 252 below make the 600 of the view, so
  // even the first and the last line can stand in the middle. The padding and the height must
  // match those given to the list and its view below.
  const { listRef } = useSubtitleAutoFollow({
    activeCueStore,
    player: { seekTo: nothing },
    isFullscreen: false,
    nativeFollow: false,
    cueCount: cues.length,
    rowHeightPx: 96,
    contentTopPadding: 252,
    listViewportHeight: 600,
    isPlaying: true,
  });
  Object.assign(globalThis, {
    // Both must name the same line, since the rows are given the two of them.
    speakLine: (index: number) => {
      activeCueStore.setPlayback(index);
      activeCueIndexSV.set(index);
    },
  });
  return (
    <View style={{ height: 600, backgroundColor: '#0a1628' }}>
      <SubtitleList ref={listRef} cues={cues} rows={rows} contentTopPadding={252} contentBottomPadding={252} />
    </View>
  );
}
