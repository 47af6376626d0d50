import { GlassHeader } from '@/shell/header/GlassHeader';
import { HeaderExploreAndBellSlot } from '@/shell/header/HeaderExploreAndBellSlot';
import { useIsDark } from '@/shell/theme/useIsDark';
import { useHeaderStreak } from '../data/feedQueries';

/** The floating header of the screens that one browses: who is learning, for how many days in a row, search and inbox. */
export function MainScreenHeader() {
  const isDark = useIsDark();
  const streak = useHeaderStreak();
  return <GlassHeader streakCount={streak} rightSlot={<HeaderExploreAndBellSlot isLight={!isDark} />} />;
}

/** How much of a screen it takes below the phone's own bar. */
export const HEADER_HEIGHT = 66;
