import { useFocusEffect, useRouter } from 'expo-router';
import { useEffect, useLayoutEffect, useState } from 'react';
import { useAddLeitnerWord } from '@/leitner/data/addWord';
import { PlayerWordActions, type PlayerWordActionsOptions } from './playerWordActions';

/** The word actions of one player screen, for as long as it is there. They stay the same objects. */
export function usePlayerWordActionsController(options: PlayerWordActionsOptions) {
  const router = useRouter();
  const { addWord, isPending } = useAddLeitnerWord();
  const surroundings: ConstructorParameters<typeof PlayerWordActions>[0] = {
    ...options,
    addWord,
    openPage: (page) => router.push(page),
  };
  const [actions] = useState(() => new PlayerWordActions(surroundings));
  useLayoutEffect(() => actions.update(surroundings));
  useEffect(() => actions.start(), [actions]);
  useFocusEffect(actions.untilBlur);
  return { actions, isAddFlashcardPending: isPending };
}
