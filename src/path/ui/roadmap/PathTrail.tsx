/*
 * Draws a list of items as nodes along a curve, with optional captions, labels and a mascot. The
 * places come from one call to computeLayout, which is told about the mascot, the reading
 * direction and the assessment label, so that the curves and the nodes agree. The curves are drawn
 * first and lie under the rest; each node is then centred on the point with its own index. Presses
 * go back to the caller through onSelect, and nothing here keeps state of its own.
 */
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { FadeInUp } from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';
import { scriptUiTextStyle } from '@/core/text/textStyles';
import type { NokEmotion } from '@/mascot/ui/NokRive';
import { useReducedMotion } from '@/platform/reducedMotion';
import { useAppRtl } from '@/shell/direction/useAppRtl';
import { useAppInteger } from '@/shell/i18n/useAppInteger';
import { AppText } from '@/shell/kit/AppText';
import { usePathTheme, type PathTheme } from '@/shell/theme/pathTheme';
import {
  ASSESSMENT_LABEL,
  captionPlace,
  computeLayout,
  MASCOT_BOX,
  START_LABEL_HEIGHT,
  type PathTrailItem,
} from '../../model/roadmap/nodeTrail';
import { PATH_NODE_SIZES } from '../../model/roadmap/trailNode';
import { PathMascot, PathTrailNode } from './PathTrailNode';

interface PathTrailProps {
  width: number;
  items: readonly PathTrailItem[];
  /**
   * Not called for an item in the state locked_progress: its node is disabled and drops the press.
   */
  onSelect: (item: PathTrailItem, index: number) => void;
  /** Above the current node. */
  startLabel?: string;
  /** Beside the assessment. */
  assessmentLabel?: string;
  mascotBubble?: string;
  mascotEmotion?: NokEmotion;
  /**
   * Passed on to the layout as well, and the mascot is drawn only where the layout returns a place
   * for it.
   */
  showMascot?: boolean;
  showCaptions?: boolean;
}

/** The missions of a challenge on a zigzag trail, solid as far as the learner has come. */
export function PathTrail(props: PathTrailProps) {
  const { width, items, onSelect, startLabel, assessmentLabel, showMascot = false, showCaptions = false } = props;
  const isRtl = useAppRtl();
  const isReduced = useReducedMotion();
  const theme = usePathTheme();
  // This stands after the hooks, which must run in the same order on each render. An empty list
  // draws nothing, not even the mascot.
  if (items.length === 0) return null;
  const { points, height, currentIndex, mascot, trackPath, donePath } = computeLayout(width, items, {
    withMascot: showMascot,
    isRtl,
    hasAssessmentLabel: Boolean(assessmentLabel),
  });
  return (
    <View style={[styles.trail, { width, height }]}>
      <Svg width={width} height={height} style={styles.curves}>
        {trackPath && <Path d={trackPath} stroke={theme.trailTrack} {...STROKE} />}
        {donePath && <Path d={donePath} stroke={theme.trailDone} {...STROKE} />}
      </Svg>
      {mascot && (
        <View style={[styles.mascot, { left: mascot.left, top: mascot.top }]}>
          <PathMascot bubble={props.mascotBubble} emotion={props.mascotEmotion} />
        </View>
      )}
      {items.map((item, index) => {
        const { x, y } = points[index] ?? { x: 0, y: 0 };
        const isCurrent = index === currentIndex;
        // Points are centres, while styles need the left and top edges. Half the size is taken off
        // both, and the larger current node needs its own half to stay on the curve.
        const half = (isCurrent ? PATH_NODE_SIZES.current : PATH_NODE_SIZES.base) / 2;
        // Nodes appear one after another, 40 ms apart: the one at index 9 starts after 360 ms, and
        // with reduced motion none of them moves. The assessment label takes its side from the
        // reading direction. Left of the node it is fixed by its right edge, as the width of its
        // text is not known here: an edge meant to stand at 120 in a trail 360 wide gives right:
        // 240.
        return (
          <Fragment key={item.id}>
            {isCurrent && startLabel && (
              <StartLabel text={startLabel} left={x - 60} top={y - half - START_LABEL_HEIGHT} />
            )}
            <Animated.View
              entering={isReduced ? undefined : FadeInUp.duration(200).delay(40 * index)}
              style={[styles.node, { left: x - half, top: y - half }]}
            >
              <PathTrailNode
                state={item.state}
                isAssessment={item.isAssessment}
                isCurrent={isCurrent}
                disabled={item.state === 'locked_progress'}
                accessibilityLabel={item.title}
                onPress={() => onSelect(item, index)}
              />
            </Animated.View>
            {showCaptions && !item.isAssessment && (
              <NodeCaption
                {...{ x, half, width, item, theme }}
                // The start label stands where the caption before it would end.
                y={startLabel && index === currentIndex - 1 ? y - 14 : y}
                number={index + 1}
              />
            )}
            {item.isAssessment && assessmentLabel && (
              <View
                style={[
                  styles.assessment,
                  { top: y - 9 },
                  isRtl
                    ? { left: x + half + ASSESSMENT_LABEL.gap }
                    : { right: width - (x - half - ASSESSMENT_LABEL.gap) },
                ]}
              >
                <AppText className="text-xs" style={{ color: theme.textSecondary }}>
                  {assessmentLabel}
                </AppText>
              </View>
            )}
          </Fragment>
        );
      })}
    </View>
  );
}

/**
 * Round caps add half the stroke width to both ends of a dash, so a dash of 2 shows as 8 long and
 * the gap of 12 as 6. Both curves share this pattern and differ only in path and colour.
 */
const STROKE = { strokeWidth: 6, strokeLinecap: 'round', strokeDasharray: '2, 12', fill: 'none' } as const;

/**
 * The box is 120 wide and centres its pill, so the caller passes x - 60: a node at x = 200 gets a
 * box from 140 to 260, whatever the length of the text.
 */
function StartLabel({ text, left, top }: { text: string; left: number; top: number }) {
  const { onTooltip, tooltipBg } = usePathTheme();
  return (
    <View style={[styles.start, { left, top }]}>
      <View style={[styles.startPill, { backgroundColor: tooltipBg }]}>
        <AppText className="text-xs font-extrabold" style={{ color: onTooltip }}>
          {text}
        </AppText>
      </View>
    </View>
  );
}

/**
 * The coordinates are those of the trail: x is the centre of the node, and y the height the
 * caption is set around, which may be 14 above the node's centre.
 */
interface NodeCaptionProps {
  x: number;
  y: number;
  half: number;
  width: number;
  item: PathTrailItem;
  /**
   * Counted from 1 by the place in the whole list, so an assessment takes up a number though it
   * shows no caption.
   */
  number: number;
  theme: PathTheme;
}

function NodeCaption({ x, y, half, width, item, number, theme }: NodeCaptionProps) {
  const integer = useAppInteger();
  const { side, ...box } = captionPlace({ x, half, width });
  // The text is aligned towards the node: a caption on the left ends beside it, one on the right
  // begins there. The fixed direction keeps left and right in their literal sense for a Persian
  // title too.
  const alignment = { direction: 'ltr', textAlign: side === 'left' ? 'right' : 'left' } as const;
  // One line is 18 high and starts 10 above y, so it is about centred. With a detail the two lines
  // make 34 and start 20 above: for y = 200 they run from 180 to 214.
  return (
    <View style={[styles.caption, box, { top: y - (item.detail ? 20 : 10) }]}>
      <AppText
        numberOfLines={1}
        className="text-[13px] font-extrabold leading-[18px]"
        style={[alignment, scriptUiTextStyle(item.title), { color: theme.textPrimary }]}
      >
        {`${integer(number)} · ${item.title}`}
      </AppText>
      {item.detail && (
        <AppText
          numberOfLines={1}
          // Its number stands at the end, and must not be cut off.
          adjustsFontSizeToFit
          minimumFontScale={0.75}
          className="text-[12px] font-bold leading-4"
          style={[alignment, { color: item.state === 'completed' ? theme.nodeDone : theme.textSecondary }]}
        >
          {item.detail}
        </AppText>
      )}
    </View>
  );
}

/**
 * The extras let touches through, so a label or caption that overlaps a node does not block its
 * press.
 */
const styles = StyleSheet.create({
  // Places are counted from the left, also in Persian.
  trail: { direction: 'ltr' },
  curves: { position: 'absolute', pointerEvents: 'none' },
  mascot: {
    position: 'absolute',
    ...MASCOT_BOX,
    alignItems: 'center',
    justifyContent: 'flex-end',
    pointerEvents: 'none',
  },
  node: { position: 'absolute' },
  start: { position: 'absolute', width: 120, alignItems: 'center', pointerEvents: 'none' },
  startPill: { minWidth: 52, alignItems: 'center', paddingHorizontal: 10, paddingVertical: 3, borderRadius: 8 },
  caption: { position: 'absolute', pointerEvents: 'none' },
  assessment: { position: 'absolute', maxWidth: ASSESSMENT_LABEL.width, pointerEvents: 'none' },
});
