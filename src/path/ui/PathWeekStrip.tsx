/*
 * Draws one round cell per weekday label, lit where the streak covers that day and ringed for
 * today. The date from useToday becomes a place in the language's week and a count of days since
 * the last study; isStreakDay weighs both against the streak for each cell. Labels and days are
 * matched by position alone, so the comma-separated translation has to list the days in the order
 * placeInWeek counts them.
 */
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { localDateKey } from '@/core/text/dates';
import { useToday } from '@/core/useToday';
import { AppText } from '@/shell/kit/AppText';
import { FlameIcon } from '@/shell/kit/flame/FlameIcon';
import { useAppStore } from '@/shell/preferences/appStore';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { daysSinceStudy, isStreakDay, placeInWeek } from '../model/streak';

interface PathWeekStripProps {
  /** The learner's days in a row. */
  streak: number;
  /** Today counts already. */
  advancedToday: boolean;
  /** The latest day on which the learner studied, where it is known. */
  lastActiveDate?: string | null;
}

/** The days of this week, with a flame on each that belongs to the streak. */
export function PathWeekStrip({ streak, ...study }: PathWeekStripProps) {
  const { t } = useTranslation();
  const language = useAppStore((state) => state.language);
  const { flame, gold, glassFill } = usePathTheme();
  const date = new Date(useToday());
  const today = placeInWeek(date.getDay(), language);
  const daysAgo = daysSinceStudy(study, localDateKey(date));
  return (
    <View className="flex-row justify-between gap-1">
      {t('path.noka.weekDays')
        .split(',')
        .map((label, place) => {
          const isToday = place === today;
          const isLit = isStreakDay(place, today, streak, daysAgo);
          // On other days this is false, which a style array ignores. Today's ring is
          // flame-coloured once lit; until then it is gold and dashed.
          const ring = isToday && { borderWidth: 2, borderColor: isLit ? flame : gold };
          // The suffix is a hex alpha pair, 41 of 255 or about 16 per cent, so flame has to be a
          // six-digit hex colour.
          const fill = isLit ? `${flame}29` : isToday ? undefined : glassFill;
          return (
            <View key={place} className="w-10 shrink items-center gap-1.5">
              <View
                className={`aspect-square w-full items-center justify-center rounded-full ${isToday && !isLit ? 'border-dashed' : ''}`}
                style={[ring, { backgroundColor: fill }]}
              >
                {isLit && <FlameIcon size={20} state={isToday ? 'bright' : 'lit'} still={!isToday} />}
              </View>
              <AppText
                className={`text-center text-xs font-bold ${isToday ? 'text-noka-text-primary' : 'text-noka-text-secondary'}`}
              >
                {label}
              </AppText>
            </View>
          );
        })}
    </View>
  );
}
