/*
 * Sums up the learner's day in one card: minutes against the goal, a week strip, the streak and,
 * when known, the experience points. The figures come in as props and presses go out through
 * callbacks, so the card fetches nothing and does not navigate. Minutes and goal decide whether
 * the top corner shows a done badge or a button. The streak tile and the week strip share streak
 * and studiedToday, which keeps their pictures of today in line.
 */
import Check from 'lucide-react-native/icons/check';
import Star from 'lucide-react-native/icons/star';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { NOK_LEVEL_XP, nokLevelForXp, nokXpToNextLevel } from '@/mascot/model/nokLevel';
import { PathWeekStrip } from '@/path/ui/PathWeekStrip';
import { useAppInteger } from '@/shell/i18n/useAppInteger';
import { AppText } from '@/shell/kit/AppText';
import { Card } from '@/shell/kit/Card';
import { FlameIcon } from '@/shell/kit/flame/FlameIcon';
import { ProgressBar } from '@/shell/kit/ProgressBar';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { useColors } from '@/shell/theme/useColors';
import { PlayGlyph } from '../PlayGlyph';

interface LibraryProgressCardProps {
  minutesDone: number;
  goalMinutes: number;
  streak: number;
  studiedToday: boolean;
  /**
   * Handed on to the week strip as it is; this card does not read it.
   */
  lastActiveDate?: string | null;
  /** Nothing hides the tile. */
  xpTotal: number | null;
  /** The title that can be gone on with. */
  continueTitle: string | null;
  /**
   * Called only while continueTitle is a non-empty string and the goal is not yet reached. Without
   * a title the same button calls onFind instead.
   */
  onContinue: () => void;
  onFind: () => void;
  onPressXp: () => void;
}

/** Today's study against the goal, the week's flames, and what the learner has gathered. */
export function LibraryProgressCard({
  minutesDone,
  goalMinutes,
  streak,
  studiedToday,
  lastActiveDate,
  xpTotal,
  continueTitle,
  onContinue,
  onFind,
  onPressXp,
}: LibraryProgressCardProps) {
  const { t } = useTranslation();
  const integer = useAppInteger();
  const { onPrimary, success } = useColors();
  // At least 1, so that a goal of 0 neither divides by zero nor counts as reached at once: 0
  // minutes of 0 gives 0 / 1 = 0 and the button stays. The text beside the minutes still shows
  // goalMinutes as it was given.
  const goal = Math.max(goalMinutes, 1);
  // The button's press and its label test continueTitle in the same way and must stay paired, or
  // the label would promise something other than what the press does. A null xpTotal drops the
  // points tile, and the streak tile then fills the row.
  return (
    <Card>
      <View className="flex-row items-center justify-between gap-3">
        <View>
          <AppText className="text-xs font-semibold text-noka-text-secondary">{t('library.todayGoal')}</AppText>
          <View className="flex-row items-baseline gap-1.5">
            <AppText className="text-3xl font-bold">{integer(minutesDone)}</AppText>
            <AppText className="text-sm text-noka-text-secondary">
              {t('library.minutesOfGoal', { goal: goalMinutes })}
            </AppText>
          </View>
        </View>
        {minutesDone >= goal ? (
          <View className="flex-row items-center gap-1.5 rounded-full bg-noka-status-success/15 px-4 py-2.5">
            <Check size={16} strokeWidth={2.6} color={success} />
            <AppText className="text-sm font-semibold text-[#168a45] dark:text-noka-status-success">
              {t('library.goalDone')}
            </AppText>
          </View>
        ) : (
          <Pressable
            accessibilityRole="button"
            hitSlop={6}
            onPress={continueTitle ? onContinue : onFind}
            className="max-w-[66%] shrink flex-row items-center gap-2 rounded-full bg-noka-primary px-3.5 py-2.5 active:opacity-85"
          >
            <PlayGlyph size={14} color={onPrimary} />
            <AppText numberOfLines={1} className="shrink text-[13px] font-semibold text-noka-text-onPrimary">
              {continueTitle ? t('library.continueCta', { title: continueTitle }) : t('library.findSomething')}
            </AppText>
          </Pressable>
        )}
      </View>
      <ProgressBar fraction={minutesDone / goal} height={8} leastWidth={8} />
      <View className="py-2">
        <PathWeekStrip streak={streak} advancedToday={studiedToday} lastActiveDate={lastActiveDate} />
      </View>
      <View className="h-px bg-noka-surface-outlineVariant/40" />
      <View className="flex-row gap-3 pt-1">
        <StreakTile streak={streak} studiedToday={studiedToday} />
        {xpTotal !== null && <XpTile xpTotal={xpTotal} onPress={onPressXp} />}
      </View>
    </Card>
  );
}

function StreakTile({ streak, studiedToday }: { streak: number; studiedToday: boolean }) {
  const { t } = useTranslation();
  // The tile's background appends 1f to this colour as an alpha byte, 31 of 255 or about 12
  // percent. That works only while flame is a six-digit hex colour; an rgb() value or a colour
  // name would give an invalid background.
  const { flame } = usePathTheme();
  // Applies only to a running streak. At 0 the flame is off and the hint invites a start, whatever
  // studiedToday says; at 3 without study today the flame is lit and the hint asks to keep the
  // streak.
  const flameState = studiedToday ? 'bright' : 'lit';
  const hint = studiedToday ? t('library.streakSafe') : t('library.streakKeep');
  return (
    <View className="flex-1 gap-1 rounded-xl p-3" style={{ backgroundColor: `${flame}1f` }}>
      <View className="flex-row items-center gap-1.5">
        <FlameIcon size={14} still state={streak > 0 ? flameState : 'off'} />
        <AppText className="text-xs font-semibold" style={{ color: flame }}>
          {t('library.streakLabel')}
        </AppText>
      </View>
      <AppText className="text-lg font-bold">{t('library.streakDays', { count: streak, value: streak })}</AppText>
      <AppText className="text-xs text-noka-text-secondary">{streak === 0 ? t('library.streakStart') : hint}</AppText>
    </View>
  );
}

/** The learner's points, and how far Nok is from his next level. */
function XpTile({ xpTotal, onPress }: { xpTotal: number; onPress: () => void }) {
  const { t } = useTranslation();
  const { primary } = useColors();
  const level = nokLevelForXp(xpTotal);
  // Null at the highest level, where the bar is full and the text says so instead of naming a next
  // level.
  const missing = nokXpToNextLevel(xpTotal);
  // Levels count from 1 and the table from 0, hence level - 1. The fallback covers a level that
  // the table has no entry for.
  const from = NOK_LEVEL_XP[level - 1] ?? 0;
  // Measures progress within the current level and not from zero. The next threshold is xpTotal +
  // missing: if a level began at 100, then 150 points with 50 missing would give (150 - 100) /
  // (150 + 50 - 100) = 0.5.
  const fraction = missing === null ? 1 : (xpTotal - from) / (xpTotal + missing - from);
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('library.xpA11y', { value: xpTotal, level })}
      onPress={onPress}
      className="flex-1 justify-between gap-1 rounded-xl bg-noka-primary/12 p-3 active:opacity-80"
    >
      <View className="flex-row items-center gap-1.5">
        <Star size={14} color={primary} fill={primary} />
        <AppText numberOfLines={1} className="shrink text-xs font-semibold text-noka-text-gold">
          {t('library.xpLabel', { level })}
        </AppText>
      </View>
      <AppText className="text-lg font-bold">{t('library.xpValue', { value: xpTotal })}</AppText>
      <ProgressBar fraction={fraction} height={6} />
      <AppText className="text-xs text-noka-text-secondary">
        {missing === null ? t('library.xpMax') : t('library.xpToNext', { value: missing, level: level + 1 })}
      </AppText>
    </Pressable>
  );
}
