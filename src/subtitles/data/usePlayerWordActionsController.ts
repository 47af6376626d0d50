/*
 * Ties one PlayerWordActions object to a player screen: it is started on mount, follows the
 * screen's focus, and is handed the newest options and functions after each render.
 */
import { useFocusEffect, useRouter } from 'expo-router';
import { useEffect, useLayoutEffect, useState } from 'react';
import { useUserDatabase } from '@/core/userDatabase';
import { useAddLeitnerWord } from '@/leitner/data/addWord';
import { storeSceneLine } from '@/leitner/data/sceneLines';
import { PlayerWordActions, type PlayerWordActionsOptions } from './playerWordActions';

/** The word actions of one player screen, for as long as it is there. They stay the same objects. */
export function usePlayerWordActionsController(options: PlayerWordActionsOptions) {
  const db = useUserDatabase();
  const router = useRouter();
  const { addWord, isPending } = useAddLeitnerWord();
  const surroundings: ConstructorParameters<typeof PlayerWordActions>[0] = {
    ...options,
    addWord,
    storeScene: (cardId, line) => void storeSceneLine(db, cardId, line),
    openPage: (page) => router.push(page),
  };
  // The initializer runs on the first render only, so later surroundings reach the object through
  // update.
  const [actions] = useState(() => new PlayerWordActions(surroundings));
  // Has no dependency list on purpose of freshness: it runs after every render, and as a layout
  // effect before start does.
  useLayoutEffect(() => actions.update(surroundings));
  useEffect(() => actions.start(), [actions]);
  useFocusEffect(actions.untilBlur);
  return { actions, isAddFlashcardPending: isPending };
}
