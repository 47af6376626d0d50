/*
 * Draws the head of a day's page: the path's title, the streak, the day's number, its size and a
 * bar for each step. The day and its path come in as props, while the streak and whether anything
 * was done today come from the paths home query. Nok's line is chosen by a hook that waits for
 * that query and then keeps its choice. The rest is drawn right away and does not wait for it.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { ChallengeDay, ChallengeSummary, PathStreak } from '@/api/shapes/paths';
import { useAuthStore } from '@/core/session/authStore';
import { pickLocalized } from '@/core/text/localizedText';
import { scriptUiTextStyle } from '@/core/text/textStyles';
import { pickNokLine } from '@/mascot/data/pickNokLine';
import { useAppInteger } from '@/shell/i18n/useAppInteger';
import { AppText } from '@/shell/kit/AppText';
import { StreakFlame } from '@/shell/kit/flame/StreakFlame';
import { useAppStore } from '@/shell/preferences/appStore';
import { pathPosterKey, usePathTheme } from '@/shell/theme/pathTheme';
import { usePathsHome } from '../../data/usePathsHome';
import { dayNumber } from '../../model/dayNumber';
import { playableItems } from '../../model/dayRules';
import { firstNameOf } from '../../model/firstNameOf';
import { timeOfDay } from '../../model/nokGreeting';
import { flameOfStreak } from '../../model/streak';
import { GrammarNokAvatar } from '../kit/GrammarNokAvatar';

interface DayHeroProps {
  day: ChallengeDay;
  challenge?: ChallengeSummary | null;
  trackMinutes?: number | null;
}

/** What day it is, how far it has come, and a word from Nok. Dark in both themes. */
export function DayHero({ day, challenge, trackMinutes }: DayHeroProps) {
  const { t } = useTranslation();
  const language = useAppStore((state) => state.language);
  const { gold, nodeDone, posters } = usePathTheme();
  const { data: home, isLoading } = usePathsHome();
  // While the query loads the answer is unknown, hence null. If it ends without data, the day is
  // taken as not done today, so the line is not held back for good.
  const line = useDayLine(day, isLoading ? null : home?.missionDoneToday === true);
  const title = pickLocalized(challenge?.title, language);
  // The step count and the bars both come from this list, so they agree in number.
  const steps = playableItems(day);
  // `count` lets the translation pick the plural form, and `value` is the number it can show.
  const meta = [t('path.day.steps', { count: steps.length, value: steps.length })];
  // With null, undefined or 0 the minutes are left out, and with them the dot that `join` would
  // put between.
  if (trackMinutes) meta.push(t('path.day.minutes', { value: trackMinutes }));
  // The gradient runs from the top right corner to the bottom left, from the poster's third colour
  // into the dark one. A poster with fewer colours gives the dark one at both ends. The bars are
  // hidden behind a single progress label, so a screen reader hears one sentence instead of a row
  // of empty views.
  return (
    <LinearGradient
      colors={[posters[pathPosterKey(challenge?.category)][2] ?? '#0A1628', '#0A1628']}
      start={{ x: 1, y: 0 }}
      end={{ x: 0, y: 1 }}
      style={styles.hero}
    >
      <View style={styles.top}>
        <View style={styles.texts}>
          <View style={styles.kicker}>
            <View style={styles.title}>
              <AppText
                numberOfLines={1}
                className="text-[13px] font-bold"
                style={[scriptUiTextStyle(title), { color: gold }]}
              >
                {title}
              </AppText>
            </View>
            {home?.streak && home.streak.currentCount > 0 && <StreakPill streak={home.streak} />}
          </View>
          <AppText accessibilityRole="header" className="text-[32px] font-extrabold text-white">
            {t('path.day.dayTitle', { day: dayNumber(day.dayIndex) })}
          </AppText>
          <AppText className="text-[13px]" style={styles.meta}>
            {meta.join(' · ')}
          </AppText>
        </View>
        <GrammarNokAvatar size={84} mood={day.status === 'completed' ? 'happy' : 'idle'} />
      </View>
      {line && (
        <View style={styles.line}>
          <AppText className="text-[13px] font-medium leading-[22px]" style={styles.lineText}>
            {line}
          </AppText>
        </View>
      )}
      <View
        accessible
        accessibilityRole="progressbar"
        accessibilityLabel={t('path.day.progress', { done: day.completedItemCount, total: day.itemCount })}
        style={styles.bars}
      >
        {steps.map(({ id, completed }) => (
          <View key={id} style={[styles.bar, { backgroundColor: completed ? nodeDone : 'rgba(255,255,255,0.16)' }]} />
        ))}
      </View>
    </LinearGradient>
  );
}

/**
 * Read out as one element with its own label, since the bare number would say nothing of what it
 * counts. The parent draws it for counts above 0.
 */
function StreakPill({ streak }: { streak: PathStreak }) {
  const { t } = useTranslation();
  const integer = useAppInteger();
  const { flame } = usePathTheme();
  return (
    <View
      accessible
      accessibilityLabel={t('path.day.streakA11y', { value: streak.currentCount })}
      style={[styles.pill, streak.atRisk && styles.atRisk]}
    >
      <StreakFlame size={22} state={flameOfStreak(streak)} style={styles.flame} />
      <AppText className="text-[13px] font-extrabold" style={{ color: flame }}>
        {integer(streak.currentCount)}
      </AppText>
    </View>
  );
}

/**
 * What Nok says to the day as the learner found it; chosen once a visit. A finished one may be of long ago, when nothing is
 * done today: null as long as that is not known.
 */
function useDayLine({ status, completedItemCount }: ChallengeDay, isDoneToday: boolean | null): string | null {
  // Selects the first name itself and not the user, so other changes to the user do not render
  // this again.
  const name = useAuthStore((state) => firstNameOf(state.user?.name));
  const [line, setLine] = useState<string | null>(null);
  // Null means not chosen yet. An empty string counts as chosen: there was nothing to say, and the
  // search is not repeated.
  const isChosen = line !== null;
  useEffect(() => {
    // A locked day gets no line. Once one is chosen the effect stops here, so finishing a step
    // during the visit does not change what Nok said.
    if (status === 'locked' || isDoneToday === null || isChosen) return undefined;
    // For a completed day. If something was done today the line is about that; otherwise it is a
    // greeting by the hour on the device. A day finished last week and opened at 9 thus gets the
    // line for `timeOfDay(9)`.
    const finished = isDoneToday ? 'dayDone' : timeOfDay(new Date().getHours());
    // For a day not yet completed: with 2 steps done it is `partlyDone`, with 0 it is
    // `notStartedToday`.
    const begun = completedItemCount > 0 ? 'partlyDone' : 'notStartedToday';
    // The choice is put off to a timer, so the state is not set within the effect itself. If no
    // line is found, the empty string is stored and the box is not drawn.
    const timer = setTimeout(() =>
      setLine(pickNokLine(status === 'completed' ? finished : begun, { name })?.text ?? ''),
    );
    // If the status, the count or the name changes before the timer fires, the old choice is
    // dropped and the effect chooses again from the new values.
    return () => clearTimeout(timer);
  }, [status, completedItemCount, isDoneToday, name, isChosen]);
  return line;
}

/**
 * `kicker` has a minimum height, so the title row does not collapse to the text's height when
 * there is no streak pill. The flame's margin of -4 lets its 22 take up only 14 in the pill, which
 * keeps the pill low.
 */
const styles = StyleSheet.create({
  hero: { borderRadius: 24, borderWidth: 1, borderColor: 'rgba(255,255,255,0.1)', padding: 16, gap: 12 },
  top: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  texts: { flex: 1, gap: 2 },
  kicker: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 26 },
  title: { flex: 1 },
  meta: { color: '#C2CDDD' },
  line: {
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.1)',
    backgroundColor: 'rgba(10,22,40,0.55)',
  },
  lineText: { color: '#E6EBF3' },
  bars: { flexDirection: 'row', gap: 6 },
  bar: { flex: 1, height: 6, borderRadius: 3 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: 999,
    backgroundColor: 'rgba(255,153,76,0.16)',
  },
  atRisk: { borderWidth: 1, borderColor: 'rgba(255,169,77,0.6)' },
  flame: { margin: -4 },
});
