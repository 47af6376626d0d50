import { create } from 'zustand';
import { persistFields } from '@/core/persistFields';
import { nokLevelForXp } from '../model/nokLevel';

interface NokLevelState {
  /** The last total of experience points reported, and the level it gives. */
  xp: number;
  level: number;
  /** The highest level whose moment has played; nothing until the first report. */
  celebratedLevel: number | null;
  hasHydrated: boolean;
  reportXp(xp: number): void;
  markCelebrated(level: number): void;
}

export const useNokLevel = create<NokLevelState>()((set, get) => ({
  xp: 0,
  level: 1,
  celebratedLevel: null,
  hasHydrated: false,
  reportXp(xp) {
    const level = nokLevelForXp(xp);
    const before = get();
    if (!before.hasHydrated) return void nokLevelLoaded.then(() => before.reportXp(xp));
    if (xp === before.xp && level === before.level && before.celebratedLevel !== null) return;
    // A level that is lost is celebrated again when it is regained.
    set({ xp, level, celebratedLevel: Math.min(before.celebratedLevel ?? level, level) });
  },
  markCelebrated: (level) => set((state) => ({ celebratedLevel: Math.max(level, state.celebratedLevel ?? 0) })),
}));

const nokLevelLoaded = persistFields(useNokLevel, {
  key: 'noka-nok-level',
  fields: ['xp', 'level', 'celebratedLevel'],
  onLoaded: () => useNokLevel.setState({ hasHydrated: true }),
}).loaded;

export const useNokLevelHydrated = (): boolean => useNokLevel((state) => state.hasHydrated);

/** Who comes next has a level of their own, which is no news to them: their first report counts as celebrated. */
export async function forgetCelebratedLevel(): Promise<void> {
  await nokLevelLoaded;
  useNokLevel.setState({ celebratedLevel: null });
}
