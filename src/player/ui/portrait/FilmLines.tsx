/*
 * Lists the subtitle cues under the film, keeps the list in step with playback and opens a sheet
 * with the Persian text of a line. The cues come from the portrait store and the active cue from
 * the tracker, which in turn is handed the functions of the auto-follow hook. The height measured
 * by the panel gives the centre padding, and both the hook and the list receive that same padding,
 * so that their positions agree. Selections, scrolling and the meaning sheet pause the film
 * through the word actions.
 */
import { type ComponentProps, useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import type { SharedValue } from 'react-native-reanimated';
import { isNativeSubtitleListAvailable } from '@/platform/nativeSubtitleList';
import type { VideoPlayer } from '@/platform/videoPlayerTypes';
import type { PlayerChrome } from '@/shell/theme/playerChrome';
import type { PlayerWordActions } from '@/subtitles/data/playerWordActions';
import { usePortraitPlayerStore } from '@/subtitles/data/portraitPlayerStore';
import { useSelectedGroupId } from '@/subtitles/data/wordSheetStore';
import type { SubtitleCue } from '@/subtitles/model/cue';
import { computeSubtitleListCenterPadding, getSubtitleRowHeight } from '@/subtitles/model/rowGeometry';
import type { AddedWordKeys } from '@/subtitles/model/savedWordMarks';
import type { WordSelection } from '@/subtitles/model/wordSelection';
import { SubtitleLineMeaningSheet } from '@/subtitles/ui/LineMeaning';
import { NativeSubtitleList } from '@/subtitles/ui/list/NativeSubtitleList';
import { SubtitleList } from '@/subtitles/ui/list/SubtitleList';
import { SubtitleListPanel } from '@/subtitles/ui/list/SubtitleListPanel';
import { useSubtitleAutoFollow } from '@/subtitles/ui/list/useSubtitleAutoFollow';
import type { CueTracker } from '../../data/cueTracker';
import { useSubtitleSettings } from '../../data/playerSettingsStore';
import type { PlayerOnboardingConfig } from '../../model/playerConfig';

/**
 * Added to the height of the deck so that the last lines can scroll clear of it: a deck of 180
 * asks for 200 below the list, unless the centre padding is larger, in which case that one is
 * used.
 */
const ROOM_OVER_DECK = 20;
const FREEZE_MS = 60_000;

/** A build that brings a list of its own draws the lines with it. */
const List = isNativeSubtitleListAvailable ? NativeSubtitleList : DrawnList;

type ListProps = ComponentProps<typeof NativeSubtitleList>;

/** It is followed from outside. */
function DrawnList({ player: _player, autoFollow: _autoFollow, ...list }: ListProps) {
  // The player and the follow flag are taken out above, so this list never receives them. Its
  // scrolling comes through the ref and the functions that the auto-follow hook returns.
  return <SubtitleList {...list} />;
}

interface FilmLinesProps {
  player: VideoPlayer;
  tracker: CueTracker;
  activeCueIndexSV: SharedValue<number>;
  isPlaying: boolean;
  /** The controls lie over the lower end of the list. */
  deckHeight: number;
  themeColors: PlayerChrome;
  addedWordKeys: AddedWordKeys;
  loopCueIndex: number | null;
  words: PlayerWordActions;
  onOpenWordDetails: (selection: WordSelection) => void;
  onboarding?: PlayerOnboardingConfig;
  isHintShown: boolean;
}

/** The lines under the film: they follow it, and every word of theirs can be asked about. */
export function FilmLines({
  player,
  tracker,
  activeCueIndexSV,
  isPlaying,
  deckHeight,
  themeColors,
  addedWordKeys,
  loopCueIndex,
  words,
  onOpenWordDetails,
  onboarding,
  isHintShown,
}: FilmLinesProps) {
  const cues = usePortraitPlayerStore((state) => state.cues);
  const selectedGroupId = useSelectedGroupId();
  // What is taken out here does not reach the rows under its own name: the layout goes back in as
  // listLayout, and the two switches become the flags that show the meaning and repeat controls.
  const { subtitleListLayout, dualSubtitles, lineRepeatEnabled, ...settings } = useSubtitleSettings();
  // Zero until the panel has reported its first layout. The paddings are computed from it, so they
  // change once after mounting.
  const [listHeight, setListHeight] = useState(0);

  const rowHeightPx = getSubtitleRowHeight(settings.subtitleSize, lineRepeatEnabled);
  const contentTopPadding = computeSubtitleListCenterPadding(listHeight, rowHeightPx);
  const { listRef, ...follow } = useSubtitleAutoFollow({
    activeCueStore: tracker.store,
    player,
    isFullscreen: false,
    nativeFollow: isNativeSubtitleListAvailable,
    cueCount: cues.length,
    rowHeightPx,
    contentTopPadding,
    listViewportHeight: listHeight,
    isPlaying,
  });
  // Without a dependency list this runs after every render, so the tracker holds the functions of
  // the latest one and not those of an older row height or padding.
  useLayoutEffect(() => tracker.follow(follow));
  // Kept apart from the effect above so that null is handed over only on unmounting or when the
  // tracker is replaced, not between two renders.
  useLayoutEffect(() => () => tracker.follow(null), [tracker]);

  const isFrozen = onboarding?.freezeSubtitleList ?? false;
  // Taken out by itself so that the effect below depends on this one function and not on the whole
  // follow object.
  const { suppressAutoScroll } = follow;
  useEffect(() => {
    if (!isFrozen) return;
    const freeze = () => suppressAutoScroll(FREEZE_MS);
    freeze();
    // Each call suppresses for 60,000 ms and is repeated every 30,000 ms, so the next one comes
    // well before the last runs out. The cleanup passes 0, so that no remainder of a minute is
    // left standing after the freeze.
    const timer = setInterval(freeze, FREEZE_MS / 2);
    return () => {
      clearInterval(timer);
      suppressAutoScroll(0);
    };
  }, [isFrozen, suppressAutoScroll]);

  const meaning = useLineMeaning(words);
  return (
    <>
      <SubtitleListPanel
        themeColors={themeColors}
        onListLayout={setListHeight}
        onPanelWindowRect={onboarding?.onFocusRegionRect}
      >
        <List
          ref={listRef}
          player={player}
          autoFollow={!isFrozen}
          cues={cues}
          rows={{
            activeCueStore: tracker.store,
            activeCueIndexSV,
            settings: { ...settings, listLayout: subtitleListLayout },
            themeColors,
            addedWordKeys,
            selectedGroupId,
            showLineMeaningControl: !dualSubtitles,
            showLineRepeatControl: lineRepeatEnabled,
            onSeekToCue: tracker.selectCue,
            onPauseVideo: words.pauseVideoForSelection,
            onOpenWordDetails,
            onOpenLineMeaning: meaning.open,
            onToggleLineRepeat: tracker.toggleRepeat,
            setGestureActive: follow.setGestureActive,
            onHintRowRect: onboarding?.onHintRowRect,
          }}
          contentTopPadding={contentTopPadding}
          contentBottomPadding={Math.max(deckHeight + ROOM_OVER_DECK, contentTopPadding)}
          scrollEnabled={!isFrozen}
          loopCueIndex={loopCueIndex}
          hint={isHintShown ? onboarding?.hint : null}
          onScrollBeginDrag={follow.handleScrollBeginDrag}
          onScrollMeant={words.pauseVideoForSelection}
          onScrollEndDrag={() => {
            // There is nothing to press in the first lesson that would play the film again.
            if (onboarding) words.resumePlaybackAfterSelectionPause();
            follow.handleScrollEndDrag();
          }}
          onMomentumScrollEnd={follow.handleMomentumScrollEnd}
        />
      </SubtitleListPanel>
      <SubtitleLineMeaningSheet open={meaning.isOpen} textFa={meaning.textFa} onClose={meaning.close} />
    </>
  );
}

/** The whole line in Persian, for which the film waits. */
function useLineMeaning(words: PlayerWordActions) {
  const [line, setLine] = useState<SubtitleCue | null>(null);
  const [isOpen, setIsOpen] = useState(false);
  const close = () => {
    setIsOpen(false);
    words.resumePlaybackAfterSelectionPause();
  };
  // Lets the subscription call the close function of the latest render without subscribing again
  // whenever that function changes.
  const closeWithoutLine = useEffectEvent(close);
  useEffect(() => {
    if (!isOpen || !line) return undefined;
    // Newer lines may come from the network, and this one may be none of them.
    return usePortraitPlayerStore.subscribe(({ cues }) => {
      // Compared by times and not by identity, because a reloaded line is a new object. A line
      // from 1,000 to 2,500 ms counts as present if any new cue has both numbers, even if its text
      // differs.
      const isThere = cues.some(({ startMs, endMs }) => startMs === line.startMs && endMs === line.endMs);
      if (!isThere) closeWithoutLine();
    });
  }, [isOpen, line]);
  return {
    isOpen,
    /** Stays while the sheet goes. */
    textFa: line?.textFa ?? '',
    close,
    open: (cue: SubtitleCue) => {
      // A line whose Persian text is absent or only spaces opens nothing, and the film is not
      // paused for it.
      if (!cue.textFa?.trim()) return;
      words.pauseVideoForSelection();
      setLine(cue);
      setIsOpen(true);
    },
  };
}
