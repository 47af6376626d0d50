/*
 * Connects the subtitle rows to a list view drawn by the platform. Lines, saved words and settings
 * go down as JSON strings in props, while the active line and scrolling go down as commands on the
 * view's ref. Taps, drags and button presses come back as events that carry positions, which are
 * turned into cues and selections here before the callbacks in rows are called.
 */
import { useEffect, useImperativeHandle, useRef } from 'react';
import { processColor, StyleSheet } from 'react-native';
import { NativeSubtitleListView } from '@/platform/nativeSubtitleList';
import type { NativeSubtitleListCommands } from '@/platform/nativeSubtitleListTypes';
import { nativeIdOf } from '@/platform/videoPlayer';
import type { VideoPlayer } from '@/platform/videoPlayerTypes';
import type { SubtitleCue } from '../../model/cue';
import { buildAddedJson, buildCuesJson } from '../../model/nativeListFormats';
import { selectAllPhrases, selectTappedWord, selectWords } from '../../model/selectWords';
import type { WordSelection } from '../../model/wordSelection';
import type { SubtitleListProps } from './SubtitleList';

interface NativeSubtitleListProps extends SubtitleListProps {
  player: VideoPlayer;
  /** It keeps the playing line in the middle by itself. */
  autoFollow: boolean;
}

/** The same lines in the list that the phone draws itself, where the build has one. */
export function NativeSubtitleList({
  ref,
  cues,
  rows,
  player,
  loopCueIndex = null,
  hint = null,
  onScrollBeginDrag,
  onScrollMeant,
  onScrollEndDrag,
  onMomentumScrollEnd,
  ...options
}: NativeSubtitleListProps) {
  const view = useRef<NativeSubtitleListCommands>(null);
  // Gives the parent a scrollToOffset that takes one object, as SubtitleListHandle asks, and
  // spreads it over the two arguments of the native command. Before the view is mounted the call
  // does nothing.
  useImperativeHandle(ref, () => ({
    scrollToOffset: ({ offset, animated }) => ignoreFailure(view.current?.scrollToOffset(offset, animated)),
  }));

  const { activeCueStore } = rows;
  // The active line reaches the view by command, so the store can change it without a render here.
  // The cues are a dependency although the effect does not read them: a new array of lines makes
  // it tell the view the active line again.
  useEffect(() => {
    const tell = () =>
      ignoreFailure(view.current?.setActive(activeCueStore.getPlayback(), activeCueStore.getManual() ?? -1));
    // Subscribing reports later changes only, so the present state is sent once first.
    tell();
    return activeCueStore.subscribe(tell);
  }, [activeCueStore, cues]);

  // Stands after the hooks, which must run in the same order on every render.
  if (!NativeSubtitleListView) return null;
  // Events name a line by its position in cues. A position with no line is ignored, such as 9 in a
  // list of two.
  const withCue = (index: number, act: (cue: SubtitleCue) => void) => {
    const cue = cues[index];
    if (cue) act(cue);
  };
  const open = (selection: WordSelection | null) => {
    if (selection) rows.onOpenWordDetails(selection);
  };
  return (
    <NativeSubtitleListView
      ref={view}
      style={StyleSheet.absoluteFill}
      cuesJson={buildCuesJson(cues)}
      addedJson={buildAddedJson(cues, rows.addedWordKeys, rows.settings.showLeitnerAddedHighlights)}
      configJson={buildConfigJson({ cues, rows, hint, ...options })}
      selectedGroupId={rows.selectedGroupId}
      loopingIndex={loopCueIndex ?? -1}
      player={nativeIdOf(player)}
      onSeekRow={({ nativeEvent: { index } }) => withCue(index, (cue) => rows.onSeekToCue(cue, index))}
      onWordTap={({ nativeEvent: { index, token } }) => withCue(index, (cue) => open(selectTappedWord(cue, token)))}
      onPanStart={({ nativeEvent: { hit } }) => {
        // Set for every drag, even one that begins beside the words; the video pauses only when
        // the drag hit a word, that is from 0 upwards.
        rows.setGestureActive(true);
        if (hit >= 0) rows.onPauseVideo();
      }}
      onPanEnd={({ nativeEvent: { commit, index, start, end } }) => {
        // Cleared before commit is looked at, so a drag that was given up also ends the gesture.
        rows.setGestureActive(false);
        if (commit) withCue(index, (cue) => open(selectWords(cue, start, end, 'pan')));
      }}
      onPhrasesPress={({ nativeEvent: { index } }) => withCue(index, (cue) => open(selectAllPhrases(cue)))}
      onLineMeaningPress={({ nativeEvent: { index } }) => withCue(index, rows.onOpenLineMeaning)}
      onRepeatPress={({ nativeEvent: { index } }) => withCue(index, (cue) => rows.onToggleLineRepeat(cue, index))}
      onListDragStart={() => {
        // The finger has moved the list itself, so this one event serves both as the start of a
        // drag and as a scroll that was meant.
        onScrollBeginDrag?.();
        onScrollMeant?.();
      }}
      onListDragEnd={() => onScrollEndDrag?.()}
      onListMomentumEnd={() => onMomentumScrollEnd?.()}
      onHintRowRect={({ nativeEvent }) => rows.onHintRowRect?.(nativeEvent)}
    />
  );
}

/** The next change of the line tells the view again. */
const ignoreFailure = (command: Promise<void> | undefined) => void command?.catch(() => undefined);

type Config = Pick<
  NativeSubtitleListProps,
  'cues' | 'rows' | 'hint' | 'contentTopPadding' | 'contentBottomPadding' | 'scrollEnabled' | 'autoFollow'
>;

/** The native list reads these keys in this order. */
function buildConfigJson({ cues, rows, hint, scrollEnabled = true, autoFollow, ...paddings }: Config): string {
  const { settings, themeColors, showLineMeaningControl, showLineRepeatControl } = rows;
  // The hint names a cue by its own index, while the native list counts positions in the array, so
  // the position is looked up. If the cue is not in the list, both hintCue and hintToken become
  // -1.
  const hintCue = hint ? cues.findIndex(({ index }) => index === hint.cueIndex) : -1;
  return JSON.stringify({
    large: settings.subtitleSize === 'large',
    yellow: settings.subtitleColor === 'yellow',
    boxed: settings.phraseHighlightStyle === 'boxed',
    script: settings.listLayout !== 'classic',
    targetVocab: settings.showTargetVocabHighlights,
    leitner: settings.showLeitnerAddedHighlights,
    dark: themeColors.isDark,
    shadow: toColorInt(themeColors.subtitleTokenTextShadow),
    groupBorder: toColorInt(themeColors.tokenGroupedBorderSelected),
    primary: toColorInt(themeColors.primary),
    onPrimary: toColorInt(themeColors.onPrimary),
    chipBg: toColorInt(themeColors.controlChipBg),
    chipBorder: toColorInt(themeColors.controlChipBorder),
    iconMuted: toColorInt(themeColors.iconOnControlsMuted),
    lineMeaning: showLineMeaningControl,
    repeat: showLineRepeatControl,
    padTop: paddings.contentTopPadding,
    padBottom: Math.max(paddings.contentBottomPadding, paddings.contentTopPadding),
    scrollEnabled,
    autoFollow,
    hintCue,
    hintToken: hint && hintCue >= 0 ? hint.wordIndex : -1,
    phrasesLabel: 'Phrases',
  });
}

/**
 * processColor may return something other than a number, for example when it cannot read the
 * string. The result is then 0, so the JSON has a number for every colour.
 */
function toColorInt(color: string): number {
  const converted = processColor(color);
  return typeof converted === 'number' ? converted : 0;
}
