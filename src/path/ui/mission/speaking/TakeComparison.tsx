/*
 * Draws two rails on one time axis: the length of the line in the clip above, the learner's take
 * below. While recording, the lower rail shows live level bars that grow with the clock;
 * afterwards it shows the stored envelope with a moving playback mark. Both widths are fractions
 * of the same axis, so they can be compared by eye. The recording state comes from useTake and the
 * playback position from a shared value, which moves the mark without a redraw.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, type SharedValue } from 'react-native-reanimated';
import { AppText } from '@/shell/kit/AppText';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { axisFraction, compareAxisMs, LIVE_BARS } from '../../../model/takeLevels';
import { PathLevelBars } from './PathLevelBars';
import type { useTake } from './useTake';

interface TakeComparisonProps {
  take: ReturnType<typeof useTake>;
  /** 0 when the line's place in the clip is not known. */
  targetMs: number;
  isLonger: boolean;
  /** How far the take has been played, from 0 to 1. */
  playhead: SharedValue<number>;
}

/**
 * Shared by the rail, the bars and the marks, so that a full level fills the rail exactly.
 */
const RAIL_HEIGHT = 30;
/**
 * Turns 0.5 into "50%". The const assertion keeps the template type that a style width accepts,
 * where a plain string would not do.
 */
const percent = (fraction: number) => `${fraction * 100}%` as const;

/** How long the learner spoke beside how long the line takes in the film, and how loud. */
export function TakeComparison({ take, targetMs, isLonger, playhead }: TakeComparisonProps) {
  const { t } = useTranslation();
  const { danger, gold, goldTint, goldTintBorder, success, textMuted, textPrimary } = usePathTheme();
  const { phase, liveMs, durationMs, envelope, levels } = take;
  const isLive = phase === 'recording';
  const shownMs = isLive ? liveMs : durationMs;
  // The axis is worked out once from both lengths and then used for both fractions; separate axes
  // would make the bars impossible to compare.
  const axisMs = compareAxisMs(shownMs, targetMs, isLive);
  const target = axisFraction(targetMs, axisMs);
  // With no take yet there is nothing to scale, so the share is the whole rail.
  const own = phase === 'idle' ? 1 : axisFraction(shownMs, axisMs);
  // The playhead counts within the take, not along the rail, so it is scaled by the take's share:
  // halfway through a take that fills 0.8 of the axis, the mark stands at 40%. At 0 it is hidden.
  const playheadStyle = useAnimatedStyle(() => ({
    left: `${playhead.get() * own * 100}%`,
    opacity: playhead.get() > 0 ? 1 : 0,
  }));
  // The line that marks the target's end appears during recording as soon as the take passes it,
  // but afterwards only if the comparison called the take longer. Quiet envelope bars keep a
  // height of 3, so silence stays visible.
  return (
    <View style={styles.panel}>
      {targetMs > 0 && (
        <Row label={t('path.targetLength')} color={gold}>
          <View
            style={[styles.target, { width: percent(target), backgroundColor: goldTint, borderColor: goldTintBorder }]}
          />
        </Row>
      )}
      <Row label={t('path.yourTake')} color={isLive ? danger : success}>
        {isLive ? (
          <View style={[styles.live, { width: percent(own) }]}>
            <PathLevelBars levels={levels} count={LIVE_BARS} height={RAIL_HEIGHT} color={danger} />
          </View>
        ) : envelope.length > 0 ? (
          <View style={[styles.envelope, { width: percent(own) }]}>
            {envelope.map((level, place) => (
              <View
                key={place}
                style={[styles.bar, { height: Math.max(3, level * RAIL_HEIGHT), backgroundColor: success }]}
              />
            ))}
          </View>
        ) : (
          <AppText className="text-center text-[12px]" style={{ color: textMuted }}>
            {t('path.recordPrompt')}
          </AppText>
        )}
        {targetMs > 0 && own > target && (isLive || isLonger) && (
          <View style={[styles.mark, { left: percent(target), width: 1, backgroundColor: danger }]} />
        )}
        {phase === 'recorded' && (
          <Animated.View style={[styles.mark, { width: 2, backgroundColor: textPrimary }, playheadStyle]} />
        )}
      </Row>
    </View>
  );
}

/**
 * The label has a fixed width and the rail takes the rest, which gives both rails equal widths and
 * makes their percentages line up.
 */
function Row({ label, color, children }: { label: string; color: string; children: ReactNode }) {
  return (
    <View style={styles.row}>
      <View style={styles.label}>
        <AppText className="text-right text-[9.5px] font-bold" style={{ color }}>
          {label}
        </AppText>
      </View>
      <View style={styles.rail}>{children}</View>
    </View>
  );
}

/**
 * The panel is fixed to left-to-right, so time runs the same way in a right-to-left language, and
 * its fixed height keeps the card from jumping between phases.
 */
const styles = StyleSheet.create({
  panel: { height: 84, justifyContent: 'center', gap: 8, overflow: 'hidden', direction: 'ltr' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  label: { width: 64 },
  rail: { flex: 1, height: RAIL_HEIGHT, justifyContent: 'center' },
  target: { height: 14, borderRadius: 7, borderWidth: 1 },
  live: { minWidth: 8, overflow: 'hidden' },
  envelope: { flexDirection: 'row', alignItems: 'center', gap: 2, overflow: 'hidden' },
  bar: { flex: 1, minWidth: 2, borderRadius: 2 },
  mark: { position: 'absolute', top: 0, height: RAIL_HEIGHT },
});
