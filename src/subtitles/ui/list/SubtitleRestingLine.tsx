/*
 * Draws the two parts of a line at rest: its text, and a small badge for its phrases. They are
 * siblings and not nested, and the badge is placed absolutely, so it takes no room of its own. The
 * text therefore has to be told through `hasBadge` to stay clear of it, and the caller must give
 * both parts the same answer.
 */
import Sparkles from 'lucide-react-native/icons/sparkles';
import { StyleSheet, View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import type { SubtitleCue } from '../../model/cue';
import { SUBTITLE_ROW_HEIGHT_BY_SIZE } from '../../model/rowGeometry';
import { RESTING_TEXT, type getRowColors, type SubtitleListSettings } from './subtitleRowLook';

interface RestingLineProps {
  cue: SubtitleCue;
  settings: SubtitleListSettings;
  color: string;
  /**
   * Matters in the script layout only. The badge there covers 14 + 24 = 38 from the right edge, so
   * a right padding of 48 leaves 10 between it and the text.
   */
  hasBadge: boolean;
}

/** A line that is not spoken now: one text. */
export function RestingLine({ cue, settings: { listLayout, subtitleSize }, color, hasBadge }: RestingLineProps) {
  const isScript = listLayout === 'script';
  return (
    <View style={[styles.line, isScript && (hasBadge ? styles.scriptBesideBadge : styles.script)]}>
      <AppText
        language="en"
        className={`font-medium ${isScript ? 'text-left' : 'text-center'}`}
        style={[RESTING_TEXT[subtitleSize], { color }]}
      >
        {cue.text}
      </AppText>
    </View>
  );
}

interface PhraseBadgeProps {
  settings: SubtitleListSettings;
  colors: ReturnType<typeof getRowColors>;
}

/** The line has phrases to learn. */
export function PhraseBadge({ settings: { listLayout, subtitleSize }, colors }: PhraseBadgeProps) {
  if (listLayout === 'classic') {
    return (
      <View style={[styles.badge, styles.classicBadge, colors.badge]}>
        <Sparkles size={10} color={colors.badgeIcon} />
      </View>
    );
  }
  // Half of the height listed for this size, less half of the badge's own 24, centres it: a height
  // of 80 would give 80 / 2 - 12 = 28 above and 28 below.
  return (
    <View
      style={[
        styles.badge,
        styles.scriptBadge,
        colors.badge,
        { top: SUBTITLE_ROW_HEIGHT_BY_SIZE[subtitleSize] / 2 - 12 },
      ]}
    >
      <Sparkles size={11} color={colors.badgeIcon} />
    </View>
  );
}

/**
 * The badge lies over the row's `Pressable` as a sibling, so it must let touches through, or a tap
 * on it would not seek.
 */
const styles = StyleSheet.create({
  line: { flex: 1, justifyContent: 'center' },
  script: { paddingLeft: 20, paddingRight: 16 },
  scriptBesideBadge: { paddingLeft: 20, paddingRight: 48 },
  badge: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 999,
    borderWidth: 1,
    pointerEvents: 'none',
  },
  classicBadge: { top: 8, right: 20, paddingHorizontal: 6, paddingVertical: 2 },
  scriptBadge: { right: 14, width: 24, height: 24 },
});
