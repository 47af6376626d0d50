/*
 * Lays out a heading, an explanation and one MissionTodayCard for each entry of a fixed list of
 * states, with the same fixed texts on every card and a press handler that does nothing.
 */
import { AppText } from '@/shell/kit/AppText';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { MissionTodayCard } from '../home/MissionTodayCard';
import { Heading } from './CheckCard';

/**
 * The learn values must differ, as they serve as React keys: 0, 0.5 and 1. Each entry is spread
 * onto the card, so a field added here becomes a prop of it.
 */
const STATES = [
  { phases: { pre: 0, learn: 0, post: 0 }, ctaLabel: 'شروع مأموریت', atRisk: false },
  { phases: { pre: 1, learn: 0.5, post: 0 }, ctaLabel: 'ادامه', atRisk: false },
  { phases: { pre: 1, learn: 1, post: 1 }, ctaLabel: 'ادامه', atRisk: true },
];

export function SampleMissionCards() {
  const { textSecondary } = usePathTheme();
  return (
    <>
      <Heading text="Mission phases (legacy card)" />
      <AppText className="text-[13px]" style={{ color: textSecondary }}>
        The tracker reads the real mission machine; these are the three states it can show.
      </AppText>
      {STATES.map((state) => (
        <MissionTodayCard
          key={state.phases.learn}
          title="چتری که مال هیچ‌کس نبود"
          subtitle="مغازه‌ی سر کوچه · A2"
          durationLabel="۴۵ ثانیه"
          category="sitcom"
          onPress={() => undefined}
          {...state}
        />
      ))}
    </>
  );
}
