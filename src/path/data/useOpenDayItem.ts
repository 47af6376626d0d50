import { useRouter } from 'expo-router';
import type { ChallengeDayItem } from '@/api/shapes/paths';
import { useIsStillHere } from '@/shell/routing/useIsStillHere';
import { isClipItem, isGrammarItem } from '../model/dayRules';
import { pathDayHref, pathGrammarHref, pathMissionHref } from '../model/pathHrefs';

interface DayItemPlace {
  challengeId: string;
  dayIndex: number;
  item: ChallengeDayItem;
}

/**
 * Opens a clip's mission or a grammar lesson, and for anything else its day. Callers see to the network first, while the
 * learner may go elsewhere.
 */
export function useOpenDayItem(): (place: DayItemPlace) => void {
  const router = useRouter();
  const isStillHere = useIsStillHere();
  return ({ challengeId, dayIndex, item }) => {
    if (!isStillHere()) return;
    if (isClipItem(item) && item.nodeId) router.push(pathMissionHref({ nodeId: item.nodeId, challengeId, dayIndex }));
    else if (isGrammarItem(item)) router.push(pathGrammarHref({ challengeId, dayIndex, itemId: item.id }));
    else router.push(pathDayHref(challengeId, dayIndex));
  };
}
