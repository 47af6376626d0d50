/*
 * Draws a row in two layers, the plain resting line and the line split into touchable words, and
 * crossfades them as the row becomes active or stops being so. The fade follows a shared index, so
 * a neighbour that is already mounted can light up without waiting for a render. Taps and drags
 * pass through the row gestures into a word selection or a seek, while repeat and meaning have
 * their own buttons. A row that holds the hinted word also keeps reporting its place on the
 * screen.
 */
import Languages from 'lucide-react-native/icons/languages';
import Repeat from 'lucide-react-native/icons/repeat';
import Sparkles from 'lucide-react-native/icons/sparkles';
import { useEffect, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedReaction, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import type { LayoutReport } from '@/platform/layoutNow';
import { tappedByEar } from '@/platform/tapGesture';
import { AppText } from '@/shell/kit/AppText';
import {
  getTokenGroupKey,
  getTokenVisuals,
  hasNonTargetEnrichedPhrases,
  selectAllPhrases,
  selectTappedWord,
  selectWords,
} from '../../model/selectWords';
import { getSubtitleRowHeight, SUBTITLE_ROW_CONTROL_BAND_HEIGHT } from '../../model/rowGeometry';
import { LineButton } from '../LineButton';
import { presentCueTokens } from '../presentCueTokens';
import { SelectionBands } from '../SelectionBands';
import { SubtitleGestureToken } from '../SubtitleGestureToken';
import { PhraseBadge, RestingLine } from './SubtitleRestingLine';
import type { SubtitleRowProps } from './SubtitleRow';
import { getActiveCardColors, getRowColors } from './subtitleRowLook';
import { SubtitleHintWordChip, SubtitleWordChip } from './SubtitleWordChip';
import { useRowGestures } from './useRowGestures';

const EMPHASIS = { duration: 180 };
/**
 * The slop to the right equals the chip's marginEnd of 8, so in a left-to-right line it ends where
 * the next word begins.
 */
const PHRASES_HIT_SLOP = { top: 8, left: 8, right: 8, bottom: 8 };

interface SubtitleActiveRowProps extends SubtitleRowProps {
  /** False for the lines before and after, whose words are there but not seen. */
  isActive: boolean;
}

/** The active line, word by word, and its neighbours, which only need to fade in to become it. */
export function SubtitleActiveRow({
  cue,
  index,
  list,
  isActive,
  isLineLooping = false,
  hintTokenIndex = null,
}: SubtitleActiveRowProps) {
  const { settings, themeColors, activeCueStore, activeCueIndexSV, showLineRepeatControl, onOpenWordDetails } = list;
  const isScript = settings.listLayout === 'script';
  const colors = getRowColors(settings.listLayout, themeColors);
  // Decides on two marks. The badge belongs to the resting look and fades out with it; the Phrases
  // chip takes its place on the active row, but only if no token already shows a phrase, that is
  // if each one is of kind 'default'.
  const hasPhrases = hasNonTargetEnrichedPhrases(cue);

  // Serves a tap on the row and also the resting layer's handler for a tap made by ear. That layer
  // takes no finger touches.
  const goToLine = () => list.onSeekToCue(cue, index);
  // Reached from the row gesture and from the word's own onTap. A word without a selection opens
  // nothing.
  const openWord = (tokenIndex: number) => {
    const selection = selectTappedWord(cue, tokenIndex);
    if (selection) onOpenWordDetails(selection);
  };
  // The gesture gets the shared active index and not isActive, so it can go by the same value that
  // drives the fade, which may change before this row is rendered again. Dragging pauses the video
  // through onDragStart.
  const { gesture, hasBands, layoutRectsByIndexSV, selectionStartSV, selectionEndSV, reportTokenLayout, wordsLayout } =
    useRowGestures({
      index,
      activeCueIndexSV,
      onTapWord: openWord,
      onTapRow: goToLine,
      onDragStart: list.onPauseVideo,
      onDragWords: (start, end) => {
        const selection = selectWords(cue, start, end, 'pan');
        if (selection) onOpenWordDetails(selection);
      },
      setGestureActive: list.setGestureActive,
    });

  // Starts at the end state when the row is mounted for the line that is already active, so it
  // appears lit and does not fade in first. The store is read here only for this first value;
  // afterwards the shared index leads.
  const emphasisProgress = useSharedValue(activeCueStore.getEffective() === index ? 1 : 0);
  useAnimatedReaction(
    () => activeCueIndexSV.value === index,
    (isNow, wasBefore) => {
      if (isNow !== wasBefore) emphasisProgress.value = withTiming(isNow ? 1 : 0, EMPHASIS);
    },
  );
  // The two opacities add up to 1 at every moment, for example 0.3 for the words and 0.7 for the
  // resting line. Both layers stay mounted; aria-hidden follows isActive, so a screen reader is
  // offered one of them at a time.
  const emphasized = useAnimatedStyle(() => ({ opacity: emphasisProgress.value }));
  // Used for the resting line and for the badge. Both lie over the row with pointerEvents 'none',
  // so neither takes a touch meant for the words.
  const resting = useAnimatedStyle(() => ({ opacity: 1 - emphasisProgress.value }));
  // The classic layout dims and shrinks a row at rest: progress 0 gives opacity 0.58 and scale
  // 0.978, 0.5 gives 0.79 and 0.989, and 1 gives exactly 1 for both. In the script layout the row
  // stays as it is, and a card behind it marks the active line instead.
  const grown = useAnimatedStyle(() => ({
    opacity: isScript ? 1 : 0.58 + 0.42 * emphasisProgress.value,
    transform: [{ scale: isScript ? 1 : 0.978 + 0.022 * emphasisProgress.value }],
  }));

  const { ref, onLayout } = useHintRowRect(hintTokenIndex, list.onHintRowRect);
  // Depends on the text size and on whether the repeat control is offered, not on isActive, so the
  // rows below do not move when the active line changes.
  const height = getSubtitleRowHeight(settings.subtitleSize, showLineRepeatControl);
  return (
    <Animated.View ref={ref} onLayout={onLayout} style={[{ height }, !isScript && styles.classicRow, grown]}>
      {isScript && <Animated.View style={[styles.activeCard, getActiveCardColors(themeColors), emphasized]} />}
      <GestureDetector gesture={gesture} touchAction="pan-y">
        <View style={[styles.line, isScript && styles.scriptLine]}>
          <Animated.View
            aria-hidden={isActive}
            {...tappedByEar(goToLine)}
            style={[StyleSheet.absoluteFill, styles.untouchable, resting]}
          >
            <RestingLine cue={cue} settings={settings} color={colors.near} hasBadge={hasPhrases} />
          </Animated.View>
          <Animated.View
            aria-hidden={!isActive}
            {...wordsLayout}
            style={[styles.words, !isScript && styles.classicWords, emphasized]}
          >
            {isActive && hasPhrases && getTokenVisuals(cue).every(({ kind }) => kind === 'default') && (
              <SubtitleGestureToken
                onPress={() => onOpenWordDetails(selectAllPhrases(cue))}
                hitSlop={PHRASES_HIT_SLOP}
                style={[styles.phrasesChip, colors.badge, !isScript && styles.classicPhrasesChip]}
              >
                <Sparkles size={13} color={colors.badgeIcon} />
                <AppText className="text-xs font-semibold" style={{ color: colors.badgeIcon }}>
                  Phrases
                </AppText>
              </SubtitleGestureToken>
            )}
            <Words
              cue={cue}
              list={list}
              hintTokenIndex={hintTokenIndex}
              onTokenLayout={reportTokenLayout}
              onTapWord={openWord}
            />
            {hasBands && (
              <SelectionBands
                layoutRectsByIndexSV={layoutRectsByIndexSV}
                selectionStartSV={selectionStartSV}
                selectionEndSV={selectionEndSV}
                colors={colors.selection}
              />
            )}
          </Animated.View>
        </View>
      </GestureDetector>
      {showLineRepeatControl && <View style={styles.controlBand} />}
      {isActive && <LineControls cue={cue} index={index} list={list} isLineLooping={isLineLooping} />}
      {hasPhrases && (
        <Animated.View style={[StyleSheet.absoluteFill, styles.untouchable, resting]}>
          <PhraseBadge settings={settings} colors={colors} />
        </Animated.View>
      )}
    </Animated.View>
  );
}

interface WordsProps extends Pick<SubtitleRowProps, 'cue' | 'list' | 'hintTokenIndex'> {
  /**
   * Hands the place of a word to the row gestures, which need it to know what a drag covers.
   */
  onTokenLayout: (tokenIndex: number, event: LayoutReport) => void;
  onTapWord: (tokenIndex: number) => void;
}

/** Apart from the row, which is drawn again whenever its line begins or ends. */
function Words({ cue, list, hintTokenIndex, onTokenLayout, onTapWord }: WordsProps) {
  const { settings, themeColors } = list;
  // Grouped by getTokenGroupKey, with a flag that is true for the script layout.
  const tokens = presentCueTokens(getTokenVisuals(cue), list, settings.listLayout === 'script', getTokenGroupKey);
  return tokens.map(({ index, ...word }) => {
    // The two chips are different components, so when the hint comes to a word or leaves it, React
    // mounts that chip afresh even though its key stays the same.
    const Chip = index === hintTokenIndex ? SubtitleHintWordChip : SubtitleWordChip;
    return (
      <Chip
        {...word}
        key={index}
        size={settings.subtitleSize}
        shadowColor={themeColors.subtitleTokenTextShadow}
        onLayout={(event) => onTokenLayout(index, event)}
        onTap={() => onTapWord(index)}
      />
    );
  });
}

/** Repeats the line, and shows what it means. */
function LineControls({ cue, index, list, isLineLooping }: SubtitleRowProps) {
  // The repeat button depends only on its setting. The meaning button also needs a textFa with
  // something other than spaces in it, so a line without one shows no button that would open
  // nothing.
  const { t } = useTranslation();
  const { themeColors, showLineRepeatControl, showLineMeaningControl, onToggleLineRepeat, onOpenLineMeaning } = list;
  return (
    <View style={styles.controls}>
      {showLineRepeatControl && (
        <LineButton
          icon={Repeat}
          label={t('player.subtitles.line_repeat_a11y')}
          isOn={isLineLooping}
          onPress={() => onToggleLineRepeat(cue, index)}
          themeColors={themeColors}
        />
      )}
      {showLineMeaningControl && cue.textFa?.trim() && (
        <LineButton
          icon={Languages}
          label={t('player.subtitles.line_general_meaning_a11y')}
          onPress={() => onOpenLineMeaning(cue)}
          themeColors={themeColors}
        />
      )}
    </View>
  );
}

/** Tells the first lesson where the row with its word is on the screen. */
function useHintRowRect(hintTokenIndex: number | null, onHintRowRect: SubtitleRowProps['list']['onHintRowRect']) {
  const ref = useRef<View>(null);
  // Measuring needs both a hinted word in this row and someone who listens. For other rows there
  // are no timers and no onLayout handler.
  const isWanted = hintTokenIndex !== null && onHintRowRect !== undefined;
  const report = () => {
    // Measures against the window, as the hint is placed on the screen and not in the list. A size
    // of 0 means that the row is not laid out yet, so it is not reported and a later attempt gets
    // its chance.
    ref.current?.measureInWindow((x, y, width, height) => {
      if (width > 0 && height > 0) onHintRowRect?.({ x, y, width, height });
    });
  };
  // Holds the report function of the latest render, so the timers below can call the current
  // onHintRowRect without being set up again each time it changes.
  const latest = useRef(report);
  useEffect(() => {
    // Runs after every render, and stands before the effect with the timers so that their first
    // call already finds the new function.
    latest.current = report;
  });
  useEffect(() => {
    if (!isWanted) return undefined;
    const again = () => latest.current();
    // Measures at once, on the next frame, after 120 ms and then every 400 ms. The early ones
    // catch a layout that is still settling, and the repeated one notices a row that was moved by
    // scrolling, which fires no onLayout.
    again();
    const frame = requestAnimationFrame(again);
    const timer = setTimeout(again, 120);
    // The lesson counts on a row only while it keeps hearing of it.
    const clock = setInterval(again, 400);
    // Stops all three when the hint leaves the row or the row is unmounted, so that no further
    // reports are started for it.
    return () => {
      cancelAnimationFrame(frame);
      clearTimeout(timer);
      clearInterval(clock);
    };
  }, [isWanted, hintTokenIndex]);
  return { ref, onLayout: isWanted ? report : undefined };
}

/**
 * The line takes the height that is left over by controlBand, an empty strip that keeps room for
 * the buttons. The controls lie in the bottom right corner by absolute position, so they appear on
 * the active row without pushing its words.
 */
const styles = StyleSheet.create({
  classicRow: { paddingHorizontal: 24 },
  activeCard: {
    position: 'absolute',
    left: 6,
    right: 6,
    top: 3,
    bottom: 3,
    borderRadius: 16,
    borderWidth: 1,
  },
  line: { flex: 1, justifyContent: 'center' },
  // The text of a word begins where the line at rest does.
  scriptLine: { paddingLeft: 14.75, paddingRight: 16 },
  untouchable: { pointerEvents: 'none' },
  words: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end' },
  classicWords: { justifyContent: 'center' },
  phrasesChip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    marginEnd: 8,
    marginBottom: 3.5,
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: 999,
    borderWidth: 1,
  },
  classicPhrasesChip: { borderColor: 'rgba(129, 140, 248, 0.5)' },
  controlBand: { height: SUBTITLE_ROW_CONTROL_BAND_HEIGHT },
  controls: { position: 'absolute', right: 4, bottom: 0, flexDirection: 'row' },
});
