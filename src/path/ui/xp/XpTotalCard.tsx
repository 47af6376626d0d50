/*
 * Shows a total above a small bar chart of daily points. The card hands the week straight on to
 * Week, which gets the bar heights from barHeights and finds today by position alone. The days
 * must therefore come in order with today last; nothing here sorts them or looks at the clock.
 */
import Zap from 'lucide-react-native/icons/zap';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAppInteger } from '@/shell/i18n/useAppInteger';
import { AppText } from '@/shell/kit/AppText';
import { useAppStore } from '@/shell/preferences/appStore';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { barHeights, type XpDay } from '../../model/xpHistory';

interface XpTotalCardProps {
  total: number;
  /** The last seven days, today last. */
  week: readonly XpDay[];
}

/** All points of the learner, and what the week has brought. */
export function XpTotalCard({ total, week }: XpTotalCardProps) {
  const { t } = useTranslation();
  const integer = useAppInteger();
  const { gold, goldTint, goldTintBorder, surfaceElevated, textPrimary, textSecondary } = usePathTheme();
  return (
    <View style={[styles.card, { borderColor: goldTintBorder, backgroundColor: surfaceElevated }]}>
      <View style={styles.total}>
        <View style={[styles.disc, { backgroundColor: goldTint }]}>
          <Zap size={26} color={gold} fill={gold} />
        </View>
        <View style={styles.texts}>
          <AppText className="text-[38px] font-extrabold leading-[46px]" style={{ color: textPrimary }}>
            {integer(total)}
          </AppText>
          <AppText className="text-[13px] font-semibold leading-5" style={{ color: textSecondary }}>
            {t('path.xpHistory.total')}
          </AppText>
        </View>
      </View>
      <Week week={week} />
    </View>
  );
}

/**
 * Serves both as the limit given to barHeights and as the height of the slot the bars stand in, so
 * the two stay in step.
 */
const SLOT = 52;

/** From Sunday. */
const INITIALS = {
  fa: ['ی', 'د', 'س', 'چ', 'پ', 'ج', 'ش'],
  en: ['S', 'M', 'T', 'W', 'T', 'F', 'S'],
};

function Week({ week }: Pick<XpTotalCardProps, 'week'>) {
  const { t } = useTranslation();
  // Picks the list of initials, so a further language needs its own seven letters, beginning with
  // Sunday to match weekday.
  const language = useAppStore((state) => state.language);
  const { borderMuted, gold, textMuted } = usePathTheme();
  // Heights run parallel to week and are read by the same index.
  const heights = barHeights(week, SLOT);
  // To a screen reader the chart is one image with one label, and the single bars and letters are
  // not visited.
  return (
    <View accessible accessibilityRole="image" accessibilityLabel={t('path.xpHistory.weekA11y')} style={styles.week}>
      {week.map(({ day, weekday, amount }, index) => {
        const isToday = index === week.length - 1;
        // Today's bar is gold even with no points. An earlier day with points gets the gold at 73
        // hex, 115 of 255 or about 45%, and one without gets the muted colour. Appending the
        // digits needs a gold in six-digit hex.
        return (
          <View key={day} style={styles.column}>
            <View style={styles.slot}>
              <View
                style={[
                  styles.bar,
                  { height: heights[index], backgroundColor: isToday ? gold : amount > 0 ? `${gold}73` : borderMuted },
                ]}
              />
            </View>
            <AppText
              numberOfLines={1}
              className={`text-[11px] leading-4 ${isToday ? 'font-bold' : ''}`}
              style={{ color: isToday ? gold : textMuted }}
            >
              {isToday ? t('path.xpHistory.todayShort') : INITIALS[language][weekday]}
            </AppText>
          </View>
        );
      })}
    </View>
  );
}

/**
 * The slot aligns its bar to the bottom, so bars of different heights share a base line.
 */
const styles = StyleSheet.create({
  card: { gap: 18, padding: 16, borderWidth: 1, borderRadius: 24 },
  total: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  disc: { width: 56, height: 56, alignItems: 'center', justifyContent: 'center', borderRadius: 28 },
  texts: { flex: 1, minWidth: 0 },
  week: { flexDirection: 'row', gap: 8 },
  column: { flex: 1, alignItems: 'center', gap: 6 },
  slot: { height: SLOT, alignSelf: 'stretch', justifyContent: 'flex-end' },
  bar: { borderRadius: 6 },
});
