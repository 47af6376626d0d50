import { create } from 'zustand';
import { persistFields } from '@/core/persistFields';
import type { NokSituation } from '../model/nokLines';

interface NokMemory {
  /** The last closed day of each challenge whose moment has played. */
  lastCelebratedDay: Record<string, number>;
  /** The last day on which the learner met Nok on the path tab. */
  lastSeenDate: string | null;
  metNok: boolean;
  firstDayDoneShown: boolean;
  /** Streak milestones already celebrated: the length, "@" and the date key of the streak's first day. */
  milestoneKeys: string[];
  finishedChallenges: string[];
  /** The grammar day already mentioned for each challenge. */
  mentionedGrammarDay: Record<string, number>;
  lastLineId: Partial<Record<NokSituation, string>>;
}

interface NokMemoryState extends NokMemory {
  hasHydrated: boolean;
  celebrateDay(challengeId: string, dayIndex: number): void;
  markSeen(dateKey: string): void;
  patch(fields: Partial<NokMemory>): void;
  reset(): void;
}

const NOTHING: NokMemory = {
  lastCelebratedDay: {},
  lastSeenDate: null,
  metNok: false,
  firstDayDoneShown: false,
  milestoneKeys: [],
  finishedChallenges: [],
  mentionedGrammarDay: {},
  lastLineId: {},
};

/** What Nok has said and celebrated. It belongs to the device and outlives a sign-out. */
export const useNokMemory = create<NokMemoryState>()((set) => ({
  ...NOTHING,
  hasHydrated: false,
  celebrateDay: (challengeId, dayIndex) =>
    set((state) => ({ lastCelebratedDay: { ...state.lastCelebratedDay, [challengeId]: dayIndex } })),
  markSeen: (lastSeenDate) => set({ lastSeenDate }),
  patch: (fields) => set(fields),
  reset: () => set(NOTHING),
}));

persistFields(useNokMemory, {
  key: 'noka-nok-memory',
  fields: [
    'lastCelebratedDay',
    'lastSeenDate',
    'metNok',
    'firstDayDoneShown',
    'milestoneKeys',
    'finishedChallenges',
    'mentionedGrammarDay',
    'lastLineId',
  ],
  onLoaded: () => useNokMemory.setState({ hasHydrated: true }),
});

export const useNokMemoryHydrated = (): boolean => useNokMemory((state) => state.hasHydrated);
