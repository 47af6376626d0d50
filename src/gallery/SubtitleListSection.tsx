/*
 * Loads the subtitles of a film and runs them under a simulated clock, so the list can be tried
 * without a video. The clock holds the time; from it the active cue index is found and published
 * to a store and to a shared value, which the rows read. Playing, seeking and jumping all change
 * the clock first and then publish the index. The auto-follow hook gets a small player object that
 * moves this clock, and its handlers are wired into the list.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { toObjectStorageUrl } from '@/core/objectStorage';
import { AppText } from '@/shell/kit/AppText';
import { GlassButton } from '@/shell/kit/GlassButton';
import { resolvePlayerChrome } from '@/shell/theme/playerChrome';
import { useIsDark } from '@/shell/theme/useIsDark';
import { createActiveCueStore } from '@/subtitles/data/activeCueStore';
import type { SubtitleCue } from '@/subtitles/model/cue';
import { cuesFromBody } from '@/subtitles/model/cuesFromBody';
import { findActiveCueIndex } from '@/subtitles/model/findActiveCueIndex';
import { computeSubtitleListCenterPadding, getSubtitleRowHeight } from '@/subtitles/model/rowGeometry';
import type { AddedWordKeys } from '@/subtitles/model/savedWordMarks';
import { SubtitleList } from '@/subtitles/ui/list/SubtitleList';
import { SubtitleListPanel } from '@/subtitles/ui/list/SubtitleListPanel';
import type { SubtitleListSettings } from '@/subtitles/ui/list/subtitleRowLook';
import { useSubtitleAutoFollow } from '@/subtitles/ui/list/useSubtitleAutoFollow';

const FILM = 'films/a-cake-for-number-nine/subtitles.json';
/**
 * Maps saved words and phrases to their kind, so both a single word and a phrase of several words
 * can appear as added in the list.
 */
const SAVED: AddedWordKeys = new Map([
  ['bread', 'word'],
  ['nervous', 'word'],
  ['mess things up', 'grammar'],
]);
/**
 * Serves as the timer's interval and as the step added to the clock, so the film's time runs at
 * about normal speed. Changing it alters how finely lines switch, not the pace.
 */
const TICK_MS = 200;
const LOOK = 'border border-noka-surface-outlineVariant';

/** The lines of a film that the development backend serves, under a clock instead of a picture. */
export function SubtitleListSection() {
  // Starts empty and is filled once after mounting. While it is empty, an ellipsis is shown, so
  // FilmLines is not mounted without cues.
  const [cues, setCues] = useState<SubtitleCue[]>([]);
  useEffect(() => {
    void fetch(toObjectStorageUrl(FILM) ?? '')
      .then((answer) => answer.text())
      .then((body) => setCues(cuesFromBody(body, null, FILM)));
  }, []);
  return cues.length > 0 ? <FilmLines cues={cues} /> : <AppText>…</AppText>;
}

function FilmLines({ cues }: { cues: SubtitleCue[] }) {
  const themeColors = resolvePlayerChrome(useIsDark() ? 'dark' : 'light');
  // The factory itself is passed, not its result, so React calls it once on mount and the store
  // stays the same across renders.
  const [activeCueStore] = useState(createActiveCueStore);
  // Holds the same index as the store for use in animations; -1 stands for no active line until
  // the first publish.
  const activeCueIndexSV = useSharedValue(-1);
  const [isPlaying, setPlaying] = useState(false);
  // The clock is a mutable object whose identity does not change, so advancing it five times a
  // second does not by itself re-render the whole list.
  const [clock] = useState(createClock);
  const [height, setHeight] = useState(520);
  // The list's height as the panel reports it, which is 0 until the first layout. The padding and
  // the follow hook work from this and not from the requested height.
  const [measured, setMeasured] = useState(0);
  const [hasRepeat, setRepeat] = useState(false);
  const [loopCueIndex, setLoopCueIndex] = useState<number | null>(null);
  const [isHinted, setHinted] = useState(false);
  const [chosen, setChosen] = useState('');
  const [settings, setSettings] = useState<SubtitleListSettings>({
    subtitleSize: 'normal',
    subtitleColor: 'white',
    phraseHighlightStyle: 'boxed',
    listLayout: 'classic',
    showTargetVocabHighlights: true,
    showLeitnerAddedHighlights: true,
  });

  // Publishes the cue for the current time. The store is updated first because the shared value
  // takes the effective index back from it; in the reverse order it would lag one step behind.
  const showMoment = () => {
    const index = findActiveCueIndex(cues, clock.now());
    activeCueStore.setPlayback(index);
    activeCueIndexSV.value = activeCueStore.getEffective();
  };
  // The timer exists while playing. Pausing, new cues or unmounting clear it, so two timers do not
  // advance the clock together. A tick at 1,000 ms moves the clock to 1,200 and then looks up the
  // cue for that moment.
  useEffect(() => {
    if (!isPlaying) return undefined;
    const timer = setInterval(() => {
      clock.set(clock.now() + TICK_MS);
      const index = findActiveCueIndex(cues, clock.now());
      activeCueStore.setPlayback(index);
      activeCueIndexSV.value = activeCueStore.getEffective();
    }, TICK_MS);
    return () => clearInterval(timer);
  }, [activeCueIndexSV, activeCueStore, clock, cues, isPlaying]);

  // Depends on the text size and on whether the repeat control is shown, so the Size and Repeat
  // buttons change the row height and with it the padding below.
  const rowHeightPx = getSubtitleRowHeight(settings.subtitleSize, hasRepeat);
  // The same value pads the top and the bottom of the list and is given to the follow hook. If
  // they differed, the hook would work out scroll positions for another layout than the one on
  // screen.
  const contentTopPadding = computeSubtitleListCenterPadding(measured, rowHeightPx);
  // The ref is taken out because it goes to the list itself, while the remaining handlers stay
  // together as follow.
  const { listRef, ...follow } = useSubtitleAutoFollow({
    activeCueStore,
    player: {
      // The hook seeks in seconds and the clock counts milliseconds, so 2.5 becomes 2,500.
      // Publishing right away moves the highlight even while paused, when no timer would do it.
      seekTo: (seconds) => {
        clock.set(seconds * 1000);
        showMoment();
      },
    },
    isFullscreen: false,
    nativeFollow: false,
    cueCount: cues.length,
    rowHeightPx,
    contentTopPadding,
    listViewportHeight: measured,
    isPlaying,
  });
  // Sets the clock to the line's start, publishes the index and then snaps the list to it. If
  // there is no cue at the index, the clock goes to 0.
  const jump = (index: number) => {
    clock.set(cues[index]?.startMs ?? 0);
    showMoment();
    follow.snapToCueIndex(index);
  };

  // The hint reads the playing index during render, so it takes a render, such as the one caused
  // by the Hint button, to move it to another line.
  return (
    <>
      <View className="flex-row flex-wrap gap-2">
        <Choice label={isPlaying ? 'Pause' : 'Play'} onPress={() => setPlaying(!isPlaying)} />
        <Choice label="Line 40" onPress={() => jump(40)} />
        <Choice label="Line 1" onPress={() => jump(0)} />
        <Choice label="Turn" onPress={() => setHeight(height === 520 ? 300 : 520)} />
        <Choice
          label="Layout"
          onPress={() =>
            setSettings({ ...settings, listLayout: settings.listLayout === 'classic' ? 'script' : 'classic' })
          }
        />
        <Choice
          label="Size"
          onPress={() =>
            setSettings({ ...settings, subtitleSize: settings.subtitleSize === 'normal' ? 'large' : 'normal' })
          }
        />
        <Choice label="Repeat" onPress={() => setRepeat(!hasRepeat)} />
        <Choice label="Hint" onPress={() => setHinted(!isHinted)} />
      </View>
      <AppText className="text-sm">Chosen: {chosen}</AppText>
      <View style={{ height, backgroundColor: themeColors.bg }}>
        <SubtitleListPanel themeColors={themeColors} onListLayout={setMeasured}>
          <SubtitleList
            ref={listRef}
            cues={cues}
            rows={{
              activeCueStore,
              activeCueIndexSV,
              settings,
              themeColors,
              addedWordKeys: SAVED,
              selectedGroupId: null,
              showLineMeaningControl: true,
              showLineRepeatControl: hasRepeat,
              onSeekToCue: follow.seekToCue,
              // Clearing the playing flag is enough to pause: the effect's cleanup stops the timer
              // and the clock keeps its time for the next start.
              onPauseVideo: () => setPlaying(false),
              onOpenWordDetails: ({ phrase, selectionSource }) => setChosen(`${phrase} (${selectionSource})`),
              // A cue without Persian text writes an empty string, which clears the line that
              // shows the choice.
              onOpenLineMeaning: (cue) => setChosen(cue.textFa ?? ''),
              // Choosing the marked line again removes the mark, and choosing another one moves
              // it: from null, pressing line index 7 gives 7, pressing it again gives null, and
              // pressing 9 while 7 is marked gives 9.
              onToggleLineRepeat: (_cue, index) => setLoopCueIndex(index === loopCueIndex ? null : index),
              setGestureActive: follow.setGestureActive,
            }}
            contentTopPadding={contentTopPadding}
            contentBottomPadding={contentTopPadding}
            loopCueIndex={loopCueIndex}
            hint={isHinted ? { cueIndex: activeCueStore.getPlayback(), wordIndex: 1 } : null}
            onScrollBeginDrag={follow.handleScrollBeginDrag}
            onScrollEndDrag={follow.handleScrollEndDrag}
            onMomentumScrollEnd={follow.handleMomentumScrollEnd}
          />
        </SubtitleListPanel>
      </View>
    </>
  );
}

const Choice = (props: { label: string; onPress: () => void }) => (
  <GlassButton {...props} className={LOOK} textClassName="text-sm" />
);

/**
 * Keeps the time in milliseconds in a closure, starting at 0. Reading it through now gives the
 * latest value even from a callback made in an earlier render, which a state variable would not.
 */
function createClock() {
  let ms = 0;
  return {
    now: () => ms,
    set: (next: number) => {
      ms = next;
    },
  };
}
