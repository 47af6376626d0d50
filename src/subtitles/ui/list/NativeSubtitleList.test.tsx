/*
 * Checks what crosses the border between the subtitle lines and the native list. The first test
 * pins the exact JSON for lines and saved words. The second renders the component against a fake
 * that records commands and props, changes the active line through the store, then calls the event
 * props by hand as the native side would.
 */
import { act, render } from '@testing-library/react-native';
import { createRef } from 'react';
import { makeMutable } from 'react-native-reanimated';
import { nativeList } from '@/platform/fakes/nativeSubtitleList';
import { useVideoPlayer } from '@/platform/videoPlayer';
import { resolvePlayerChrome } from '@/shell/theme/playerChrome';
import { createActiveCueStore } from '../../data/activeCueStore';
import type { SubtitleCue } from '../../model/cue';
import { buildAddedJson, buildCuesJson } from '../../model/nativeListFormats';
import { NativeSubtitleList } from './NativeSubtitleList';
import type { SubtitleListHandle } from './scrollCoordinator';

/**
 * Covers the full case: a second-language text and a phrase of two words, at word indices 1 and 2.
 */
const GAVE_UP: SubtitleCue = {
  index: 0,
  startMs: 1000,
  endMs: 2500,
  text: 'I gave up on it',
  textFa: 'بی‌خیالش شدم',
  vocabTokenIndices: [],
  enrichedData: {
    collocations: [{ phrase: 'gave up', meaning: '', explanation: '', type: 'PHRASAL_VERB' }],
    idioms: [],
  },
};
/**
 * Has neither textFa nor phrases, so its two flags after the text are 0 and its word carries
 * nothing but itself.
 */
const PLAIN: SubtitleCue = {
  ...GAVE_UP,
  index: 1,
  text: 'Hi',
  textFa: undefined,
  enrichedData: { collocations: [], idioms: [] },
};

test('lines and saved words are written as the native list reads them', () => {
  // Compared as a string and not parsed, so a change in the order or the form of the fields fails
  // here.
  expect(buildCuesJson([GAVE_UP, PLAIN])).toBe(
    '[[1000,2500,"I gave up on it",1,1,[["I"],["gave",4,1,2,"mapped-1-2"],["up",4,1,2,"mapped-1-2"],["on"],["it"]]],' +
      '[1000,2500,"Hi",0,0,[["Hi"]]]]',
  );
  const saved = new Map([['gave up', 'collocation' as const]]);
  // The key is the position in the array that was passed, not the cue's own index: GAVE_UP has
  // index 0 but stands second, hence "1".
  expect(buildAddedJson([PLAIN, GAVE_UP], saved, true)).toBe('{"1":[[1,2,3],[2,1,3]]}');
  expect(buildAddedJson([PLAIN], saved, true)).toBe('{}');
  expect(buildAddedJson([GAVE_UP], saved, false)).toBe('');
  expect(buildAddedJson([GAVE_UP], new Map(), true)).toBe('');
});

test('the native list is told the active line, scrolls when asked, and hands over what the drawn one does', () => {
  const activeCueStore = createActiveCueStore();
  const onOpenWordDetails = jest.fn();
  const onPauseVideo = jest.fn();
  const list = createRef<SubtitleListHandle>();
  const rows = {
    activeCueStore,
    activeCueIndexSV: makeMutable(-1),
    settings: {
      subtitleSize: 'large' as const,
      subtitleColor: 'white' as const,
      phraseHighlightStyle: 'boxed' as const,
      listLayout: 'script' as const,
      showTargetVocabHighlights: true,
      showLeitnerAddedHighlights: true,
    },
    themeColors: resolvePlayerChrome('dark'),
    addedWordKeys: new Map(),
    selectedGroupId: null,
    showLineMeaningControl: true,
    showLineRepeatControl: false,
    onSeekToCue: jest.fn(),
    onPauseVideo,
    onOpenWordDetails,
    onOpenLineMeaning: jest.fn(),
    onToggleLineRepeat: jest.fn(),
    setGestureActive: jest.fn(),
  };
  function Lines() {
    return (
      <NativeSubtitleList
        ref={list}
        cues={[GAVE_UP, PLAIN]}
        rows={rows}
        player={useVideoPlayer()}
        contentTopPadding={200}
        contentBottomPadding={90}
        hint={{ cueIndex: 1, wordIndex: 0 }}
        autoFollow
      />
    );
  }
  render(<Lines />);
  act(() => activeCueStore.setPlayback(1));
  act(() => activeCueStore.setManual(0));
  list.current?.scrollToOffset({ offset: 96, animated: true });
  expect(nativeList.commands).toEqual([
    ['setActive', -1, -1],
    ['setActive', 1, -1],
    ['setActive', 1, 0],
    ['scrollToOffset', 96, true],
  ]);

  const { props } = nativeList;
  // The bottom padding of 90 is raised to the top padding of 200. The "| 0" makes the expected
  // colour a signed 32-bit number, which is negative here because the alpha byte is ff.
  expect(JSON.parse(props?.configJson ?? '')).toMatchObject({
    large: true,
    script: true,
    primary: 0xffc9a962 | 0,
    padTop: 200,
    padBottom: 200,
    hintCue: 1,
    hintToken: 0,
  });
  // Token 2 is "up", yet the selection is the whole phrase "gave up".
  props?.onWordTap({ nativeEvent: { index: 0, token: 2 } });
  // A drag that begins off the words and ends without commit neither pauses the video nor opens
  // anything.
  props?.onPanStart({ nativeEvent: { hit: -1 } });
  props?.onPanEnd({ nativeEvent: { commit: false, index: 0, start: 0, end: 1 } });
  expect(onPauseVideo).not.toHaveBeenCalled();
  props?.onPanStart({ nativeEvent: { hit: 0 } });
  props?.onPanEnd({ nativeEvent: { commit: true, index: 0, start: 1, end: 0 } });
  props?.onPanEnd({ nativeEvent: { commit: true, index: 9, start: 1, end: 0 } });
  expect(onPauseVideo).toHaveBeenCalledTimes(1);
  expect(onOpenWordDetails.mock.calls.map(([{ phrase, selectionSource }]) => [phrase, selectionSource])).toEqual([
    ['gave up', 'tap'],
    ['I gave', 'pan'],
  ]);
});
