import { memo, useDeferredValue } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';
import { SUBTITLE_ROW_DISTANCE_FAR, useActiveCueBand, type ActiveCueStore } from '../../data/activeCueStore';
import type { SubtitleCue } from '../../model/cue';
import { getSubtitleRowHeight, SUBTITLE_ROW_CONTROL_BAND_HEIGHT } from '../../model/rowGeometry';
import { hasNonTargetEnrichedPhrases } from '../../model/selectWords';
import type { WordSelection } from '../../model/wordSelection';
import type { CueWordsLook } from '../presentCueTokens';
import { SubtitleActiveRow } from './SubtitleActiveRow';
import { PhraseBadge, RestingLine } from './SubtitleRestingLine';
import { getRowColors, type SubtitleListSettings } from './subtitleRowLook';

export interface WindowRect {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** What all rows of a list share. */
export interface SubtitleRowList extends CueWordsLook {
  settings: SubtitleListSettings;
  activeCueStore: ActiveCueStore;
  /** The active line once more, for the display thread. */
  activeCueIndexSV: SharedValue<number>;
  showLineMeaningControl: boolean;
  /** Also makes every row higher. */
  showLineRepeatControl: boolean;
  onSeekToCue: (cue: SubtitleCue, index: number) => void;
  onPauseVideo: () => void;
  onOpenWordDetails: (selection: WordSelection) => void;
  onOpenLineMeaning: (cue: SubtitleCue) => void;
  onToggleLineRepeat: (cue: SubtitleCue, index: number) => void;
  setGestureActive: (isActive: boolean) => void;
  onHintRowRect?: (rect: WindowRect) => void;
}

export interface SubtitleRowProps {
  cue: SubtitleCue;
  index: number;
  list: SubtitleRowList;
  isLineLooping?: boolean;
  /** The word that the first lesson points at. */
  hintTokenIndex?: number | null;
}

/**
 * One line of the film: word by word where it is spoken and next to it, further away a single text. It is drawn again
 * only when it comes nearer or moves off, not with every line that is spoken.
 */
export const SubtitleRow = memo(function SubtitleRow(props: SubtitleRowProps) {
  const band = useActiveCueBand(props.list.activeCueStore, props.index);
  // The active line must be there at once; its neighbours are made ready when there is time.
  const settledBand = useDeferredValue(band);
  if (band !== 0 && settledBand > 1) return <SubtitleFarRow {...props} band={band} />;
  // Another track may bring another line to this place.
  const key = `${props.cue.startMs}-${props.cue.endMs}`;
  return <SubtitleActiveRow key={key} {...props} isActive={settledBand === 0} />;
});

function SubtitleFarRow({ cue, index, list, band }: SubtitleRowProps & { band: number }) {
  const { settings, themeColors, showLineRepeatControl } = list;
  const colors = getRowColors(settings.listLayout, themeColors);
  const hasBadge = band <= SUBTITLE_ROW_DISTANCE_FAR && hasNonTargetEnrichedPhrases(cue);
  return (
    <View
      style={[
        { height: getSubtitleRowHeight(settings.subtitleSize, showLineRepeatControl) },
        showLineRepeatControl && styles.aboveBand,
        settings.listLayout === 'classic' && styles.classic,
      ]}
    >
      <Pressable
        accessibilityRole="button"
        onPress={() => list.onSeekToCue(cue, index)}
        className="flex-1 active:opacity-75"
      >
        <RestingLine cue={cue} settings={settings} color={colors.far} hasBadge={hasBadge} />
      </Pressable>
      {hasBadge && <PhraseBadge settings={settings} colors={colors} />}
    </View>
  );
}

const styles = StyleSheet.create({
  aboveBand: { paddingBottom: SUBTITLE_ROW_CONTROL_BAND_HEIGHT },
  classic: { opacity: 0.3, paddingHorizontal: 24 },
});
