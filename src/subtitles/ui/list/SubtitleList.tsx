/*
 * Draws the cues as a virtualised list whose rows all have one height, so that the place of a row
 * can be worked out without measuring it. That height follows from the subtitle size and from
 * whether the repeat control is shown, and both are read from the same `rows` object that each row
 * receives. The remaining props are the scroll handlers, which pass through `useScrollDrag` to the
 * list, while the ref lets the caller scroll it by offset.
 */
import type { Ref } from 'react';
import { FlatList } from 'react-native';
import { LateScroll } from '@/platform/lateScroll';
import { useScrollDrag, type ScrollDragHandlers } from '@/platform/scrollDrag';
import type { SubtitleCue } from '../../model/cue';
import { getSubtitleRowHeight } from '../../model/rowGeometry';
import type { SubtitleListHandle } from './scrollCoordinator';
import { SubtitleRow, type SubtitleRowList } from './SubtitleRow';

export interface SubtitleListProps extends ScrollDragHandlers {
  ref: Ref<SubtitleListHandle>;
  /**
   * Each `index` must be unique, as it is the row's key. `hint.cueIndex` is compared with it too,
   * but `loopCueIndex` with the place in this array.
   */
  cues: SubtitleCue[];
  /** What its rows share. */
  rows: SubtitleRowList;
  /**
   * Also part of every row's offset: with a padding of 100 and rows of 80, row 3 begins at 100 +
   * 80 * 3 = 340.
   */
  contentTopPadding: number;
  /**
   * A lower bound: 40 here with 100 at the top still gives 100 at the bottom.
   */
  contentBottomPadding: number;
  scrollEnabled?: boolean;
  /** The row that is being repeated. */
  loopCueIndex?: number | null;
  /** The word that the first lesson points at: the `index` of its line, and its place there. */
  hint?: { cueIndex: number; wordIndex: number } | null;
}

/** The lines of a film, of which only those near the visible ones exist. */
export function SubtitleList({
  ref,
  cues,
  rows,
  contentTopPadding,
  contentBottomPadding,
  scrollEnabled = true,
  loopCueIndex = null,
  hint = null,
  ...scroll
}: SubtitleListProps) {
  const drag = useScrollDrag(scroll);
  // Must equal the height that a row gives itself, which `SubtitleFarRow` gets from the same
  // function and values. A difference of 2 would put row 100 off by 200.
  const rowHeightPx = getSubtitleRowHeight(rows.settings.subtitleSize, rows.showLineRepeatControl);
  return (
    <LateScroll>
      <FlatList
        {...drag}
        ref={ref as Ref<FlatList<SubtitleCue>>}
        data={cues}
        keyExtractor={(cue) => String(cue.index)}
        renderItem={({ item, index }) => (
          <SubtitleRow
            cue={item}
            index={index}
            list={rows}
            isLineLooping={index === loopCueIndex}
            hintTokenIndex={hint && hint.cueIndex === item.index ? hint.wordIndex : null}
          />
        )}
        getItemLayout={(_data, index) => ({
          length: rowHeightPx,
          offset: contentTopPadding + rowHeightPx * index,
          index,
        })}
        contentContainerStyle={{
          paddingTop: contentTopPadding,
          paddingBottom: Math.max(contentBottomPadding, contentTopPadding),
        }}
        scrollEnabled={scrollEnabled}
        scrollEventThrottle={32}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="always"
        initialNumToRender={12}
        maxToRenderPerBatch={5}
        updateCellsBatchingPeriod={50}
        windowSize={4}
        removeClippedSubviews
      />
    </LateScroll>
  );
}
