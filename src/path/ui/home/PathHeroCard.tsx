/*
 * Draws a dark card with the learner's streak and points in its top row, a gradient behind them
 * and the caller's children below. The numbers and callbacks come in as props and are handed down
 * to StreakGroup and XpPill, and no state is kept here. Touches on the card can be reported
 * upwards as page coordinates, beside the press that the pill handles itself.
 */
import { LinearGradient } from 'expo-linear-gradient';
import Snowflake from 'lucide-react-native/icons/snowflake';
import Zap from 'lucide-react-native/icons/zap';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View, type GestureResponderEvent, type StyleProp, type ViewStyle } from 'react-native';
import { useAppInteger } from '@/shell/i18n/useAppInteger';
import { AppText } from '@/shell/kit/AppText';
import { StreakFlame, type FlameState } from '@/shell/kit/flame/StreakFlame';
import { useIsDark } from '@/shell/theme/useIsDark';
import { PathPressable } from '../kit/PathPressable';

/** The card is dark in both themes, and its texts with it. */
const HERO_TEXT = { primary: '#FFFFFF', secondary: '#9FB0C8', xp: '#F4E6C4', xpIcon: '#D8B46C' };

/**
 * A finger going down gives 'start' and its movement gives 'move'. Its lifting is not reported, so
 * a listener cannot wait for an end.
 */
type TouchPhase = 'start' | 'move';

interface PathHeroCardProps {
  /** The learner's days in a row. */
  streak: number;
  fire?: FlameState;
  xpTotal: number;
  freezes?: number;
  /** Without it the points are plain text. */
  onXpPress?: () => void;
  /** Told where the card is touched; what lies on the card gets the touch as well. */
  onTouchPoint?: (pageX: number, pageY: number, phase: TouchPhase) => void;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** The learner's streak and points, above what the screen places on the card. */
export function PathHeroCard(props: PathHeroCardProps) {
  const { streak, fire = 'lit', xpTotal, freezes = 0, onXpPress, onTouchPoint, style, children } = props;
  const isDark = useIsDark();
  // Gives undefined when nobody listens, so the View then carries no handler. These are plain
  // touch events, which do not claim the responder, so the pill and the children still get their
  // presses.
  const report = (phase: TouchPhase) =>
    onTouchPoint &&
    (({ nativeEvent }: GestureResponderEvent) => {
      // The first finger counts. Where the event has no list of touches, or an empty one, the
      // position is read from the event itself.
      const { pageX, pageY } = nativeEvent.touches?.[0] ?? nativeEvent;
      // An undefined or NaN coordinate drops the report instead of reaching the listener.
      if (Number.isFinite(pageX) && Number.isFinite(pageY)) onTouchPoint(pageX, pageY, phase);
    });
  return (
    <View onTouchStart={report('start')} onTouchMove={report('move')} style={[styles.card, style]}>
      <LinearGradient
        colors={isDark ? ['#1B2C47', '#101D33'] : ['#0F1B2D', '#070B14']}
        start={{ x: 0.1, y: 0 }}
        end={{ x: 0.9, y: 1 }}
        style={styles.ground}
      />
      <View style={styles.topRow}>
        <StreakGroup streak={streak} fire={fire} freezes={freezes} />
        <XpPill total={xpTotal} onPress={onXpPress} />
      </View>
      {children}
    </View>
  );
}

/**
 * Streak and freezes are each one accessible element, so a screen reader speaks a phrase rather
 * than a bare number. The comparison freezes > 0 matters to rendering too: for 0 it gives false,
 * whereas a bare 0 would be a text outside a Text element, which React Native refuses.
 */
function StreakGroup({ streak, fire, freezes }: { streak: number; fire: FlameState; freezes: number }) {
  const { t } = useTranslation();
  const integer = useAppInteger();
  return (
    <View style={styles.group}>
      <View accessible accessibilityLabel={t('path.hero.streakDays', { value: streak })} style={styles.group}>
        <StreakFlame size={40} state={fire} celebrateKey={streak} style={styles.flame} />
        <AppText className="text-[16px] font-extrabold" style={{ color: HERO_TEXT.primary }}>
          {integer(streak)}
        </AppText>
        <AppText className="text-[13px]" style={{ color: HERO_TEXT.secondary }}>
          {t('path.streak')}
        </AppText>
      </View>
      {freezes > 0 && (
        <View
          accessible
          accessibilityLabel={t('path.freezes', { count: freezes, latinDigits: true })}
          style={styles.freezes}
        >
          <Snowflake size={14} color="#8FB8E8" />
          <AppText className="text-[12px] font-bold" style={{ color: HERO_TEXT.secondary }}>
            {integer(freezes)}
          </AppText>
        </View>
      )}
    </View>
  );
}

function XpPill({ total, onPress }: { total: number; onPress?: () => void }) {
  const { t } = useTranslation();
  const content = (
    <>
      <Zap size={15} color={HERO_TEXT.xpIcon} fill={HERO_TEXT.xpIcon} />
      <AppText className="text-[14px] font-extrabold" style={{ color: HERO_TEXT.xp }}>
        {t('path.hero.xp', { value: total })}
      </AppText>
    </>
  );
  // Without onPress there is no button role to announce, though content and style stay the same.
  // The button is at least 32 high, and hitSlop adds 8 above and below, so a finger has 48 to hit.
  if (!onPress) return <View style={styles.xp}>{content}</View>;
  return (
    <PathPressable
      accessibilityRole="button"
      accessibilityLabel={t('path.hero.xpA11y', { value: total })}
      hitSlop={8}
      onPress={onPress}
      style={styles.xp}
      pressedStyle={styles.xpPressed}
    >
      {content}
    </PathPressable>
  );
}

/**
 * The card's hidden overflow cuts the gradient to the round corners. The ground takes no room in
 * the layout and lets touches through, and it lies behind the rest because it comes first among
 * the children.
 */
const styles = StyleSheet.create({
  card: { gap: 6, paddingHorizontal: 16, paddingVertical: 14, borderRadius: 28, overflow: 'hidden' },
  ground: { position: 'absolute', inset: 0, pointerEvents: 'none' },
  topRow: { minHeight: 36, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  group: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  // The flame is taller than the row.
  flame: { marginVertical: -8, marginEnd: -4 },
  freezes: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  xp: {
    minHeight: 32,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 12,
    borderRadius: 16,
    backgroundColor: 'rgba(255,255,255,0.08)',
  },
  xpPressed: { opacity: 0.75 },
});
