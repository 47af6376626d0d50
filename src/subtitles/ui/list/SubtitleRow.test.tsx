/*
 * Checks that a change of the active line draws only a few rows again, and that the active line
 * offers controls while another one seeks. `showRows` mounts thirty rows on one store and returns
 * that store, the shared props with their mock callbacks, and the set of rows drawn. The tests
 * move the active line with `setPlayback` inside `act`, so that deferred drawing is done before
 * they look.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Profiler } from 'react';
import { makeMutable } from 'react-native-reanimated';
import { resolvePlayerChrome } from '@/shell/theme/playerChrome';
import '@/shell/i18n/appI18n';
import { createActiveCueStore } from '../../data/activeCueStore';
import type { SubtitleCue } from '../../model/cue';
import { SubtitleRow, type SubtitleRowList } from './SubtitleRow';

const CUES: SubtitleCue[] = Array.from({ length: 30 }, (_, index) => ({
  index,
  startMs: index * 1000,
  endMs: index * 1000 + 900,
  text: `line ${index}`,
  textFa: 'خط',
  vocabTokenIndices: [],
  enrichedData: { collocations: [], idioms: [] },
}));

function showRows(changed: Partial<SubtitleRowList> = {}) {
  const store = createActiveCueStore();
  const list: SubtitleRowList = {
    activeCueStore: store,
    activeCueIndexSV: makeMutable(-1),
    settings: {
      subtitleSize: 'normal',
      subtitleColor: 'white',
      phraseHighlightStyle: 'boxed',
      listLayout: 'classic',
      showTargetVocabHighlights: true,
      showLeitnerAddedHighlights: true,
    },
    themeColors: resolvePlayerChrome('dark'),
    addedWordKeys: new Map(),
    selectedGroupId: null,
    showLineMeaningControl: true,
    showLineRepeatControl: true,
    onSeekToCue: jest.fn(),
    onPauseVideo: jest.fn(),
    onOpenWordDetails: jest.fn(),
    onOpenLineMeaning: jest.fn(),
    onToggleLineRepeat: jest.fn(),
    setGestureActive: jest.fn(),
    ...changed,
  };
  // A set, because one change can draw a row twice, first with the new band and then with the
  // deferred one.
  const drawn = new Set<number>();
  render(
    <>
      {CUES.map((cue, index) => (
        <Profiler key={cue.index} id={String(index)} onRender={(id) => void drawn.add(Number(id))}>
          <SubtitleRow cue={cue} index={index} list={list} />
        </Profiler>
      ))}
    </>,
  );
  return { store, list, drawn };
}

it('draws only the rows again whose distance to the active line changes their look', () => {
  const { store, drawn } = showRows();
  act(() => store.setPlayback(15));
  // Mounting and the first active line have already filled the set.
  drawn.clear();
  act(() => store.setPlayback(15));
  expect([...drawn]).toEqual([]);
  act(() => store.setPlayback(16));
  // Rows 15 and 16 trade the active place. Row 14 goes from distance 1 to 2 and row 17 from 2 to
  // 1; row 9 goes from 6 to 7 and row 22 from 7 to 6. Row 13 goes from 2 to 3, which changes
  // nothing in its look. The set keeps the order of drawing, hence the sort.
  expect([...drawn].sort((a, b) => a - b)).toEqual([9, 14, 15, 16, 17, 22]);
});

it('offers its controls on the active line only, and seeks to any other', () => {
  const { store, list } = showRows();
  act(() => store.setPlayback(15));
  fireEvent.press(screen.getByLabelText('تکرار این جمله'));
  fireEvent.press(screen.getByLabelText(/معنی کلی/));
  expect(list.onToggleLineRepeat).toHaveBeenCalledWith(CUES[15], 15);
  expect(list.onOpenLineMeaning).toHaveBeenCalledWith(CUES[15]);

  fireEvent.press(screen.getByText('line 20'));
  expect(list.onSeekToCue).toHaveBeenCalledWith(CUES[20], 20);
});
