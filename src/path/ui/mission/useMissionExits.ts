/*
 * Works out what remains of a challenge day once a mission is over, and moves the learner on to
 * it. The day is fetched only when the mission has a dayIndex, and leftovers count only once the
 * completion says that the day is still open. Each way out resets the mission before it navigates:
 * forward steps replace the result screen, ways back dismiss to a page below it.
 */
import { useRouter } from 'expo-router';
import { useChallengeDay } from '../../data/pathQueries';
import { isClipItem, isGrammarItem, isLessonLast, playableItems } from '../../model/dayRules';
import { pathBack, pathGrammarHref, pathMissionHref, pathRoadmapHref, PATH_TAB_HREF } from '../../model/pathHrefs';
import type { MissionRun } from './useMission';

/** What is left of the day after this mission, and the ways out of its result. Each of them ends the try. */
export function useMissionExits({ place, mission }: MissionRun) {
  const router = useRouter();
  const { nodeId, challengeId, dayIndex } = place;
  const day = useChallengeDay(dayIndex === null ? null : challengeId, dayIndex).data?.day;
  const { completion, reset } = mission;
  // Strictly false: while there is no completion yet, nothing counts as left over, so neither
  // grammar nor a next clip is offered.
  const isOpen = dayIndex !== null && completion?.dayCompleted === false;
  const items = playableItems(day).filter((item) => !item.completed);
  const grammar = isOpen ? items.find(isGrammarItem) : undefined;
  // The clip just done may still be uncompleted in the loaded day, so its own node is left out.
  const nextClip = isOpen ? items.find((item) => isClipItem(item) && item.nodeId !== nodeId) : undefined;

  const replace = (href: Parameters<typeof router.replace>[0]) => {
    reset();
    router.replace(href);
  };
  /** The map that the mission was opened from lies below: a second one would stand between it and the learner. */
  const returnTo = (href: Parameters<typeof router.dismissTo>[0]) => {
    reset();
    router.dismissTo(href);
  };
  return {
    grammarLeft: grammar !== undefined,
    isLessonLast: isOpen && isLessonLast(day, nodeId),
    nextClip,
    moreLeft: grammar !== undefined || nextClip !== undefined,
    // A finished day, or a mission without a day, leads to the challenge's roadmap, or to the path
    // tab if there is neither challenge nor day. In the remaining cases it goes one page back.
    finish() {
      const isPathNext = dayIndex === null || completion?.dayCompleted === true;
      if (challengeId && isPathNext) {
        returnTo(pathRoadmapHref(challengeId));
      } else if (dayIndex === null) {
        returnTo(PATH_TAB_HREF);
      } else {
        reset();
        pathBack(router);
      }
    },
    goToNextClip() {
      if (nextClip?.nodeId) replace(pathMissionHref({ nodeId: nextClip.nodeId, challengeId, dayIndex }));
    },
    goToRoadmap() {
      if (challengeId) returnTo(pathRoadmapHref(challengeId));
    },
    goToGrammar() {
      if (challengeId && dayIndex !== null && grammar) {
        replace(pathGrammarHref({ challengeId, dayIndex, itemId: grammar.id }));
      }
    },
  };
}

export type MissionExits = ReturnType<typeof useMissionExits>;
