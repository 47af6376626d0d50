export const PATH_TAB_HREF = '/(tabs)/path';
export const PATH_ONBOARDING_HREF = '/path-onboarding';
export const PATH_CATALOG_HREF = '/path-catalog';
const PATH_ROADMAP_HREF = '/path-roadmap';
const PATH_MISSION_HREF = '/path-mission';
export const PATH_XP_HREF = '/path-xp';
/** No screen leads there. */
export const PATH_PREVIEW_HREF = '/path-preview';

interface MissionLink {
  nodeId: string;
  /** A message from outside knows only the mission. */
  challengeId?: string;
  /** The step that the mission was opened from. */
  dayIndex?: number | null;
}

export const pathMissionHref = ({ nodeId, challengeId, dayIndex }: MissionLink) =>
  ({
    pathname: PATH_MISSION_HREF,
    params: {
      nodeId,
      ...(challengeId && { challengeId }),
      ...(typeof dayIndex === 'number' && { dayIndex: String(dayIndex) }),
    },
  }) as const;

export const pathDayHref = (challengeId: string, dayIndex: number) =>
  ({ pathname: '/path-day', params: { challengeId, dayIndex: String(dayIndex) } }) as const;

interface LessonLink {
  challengeId: string;
  dayIndex: number;
  itemId: string;
}

/** A lesson of a day, or one of the sample lessons. */
export const pathGrammarHref = (lesson: LessonLink | { fixture: string }) =>
  ({
    pathname: '/path-grammar',
    params: 'fixture' in lesson ? lesson : { ...lesson, dayIndex: String(lesson.dayIndex) },
  }) as const;

export const pathRoadmapHref = (challengeId: string) =>
  ({ pathname: PATH_ROADMAP_HREF, params: { challengeId } }) as const;

/** `enrolled`: the learner is in the challenge already, so that it need not be started again. */
export const pathOnboardingHref = (challengeId?: string, { enrolled = false } = {}) =>
  challengeId
    ? ({ pathname: PATH_ONBOARDING_HREF, params: { challengeId, ...(enrolled && { enrolled: '1' }) } } as const)
    : PATH_ONBOARDING_HREF;

interface PathRouter {
  canGoBack(): boolean;
  back(): void;
  replace(href: typeof PATH_TAB_HREF): void;
}

/** One screen back; to the path tab from a screen that a notification or a link opened. */
export function pathBack(router: PathRouter): void {
  if (router.canGoBack()) router.back();
  else router.replace(PATH_TAB_HREF);
}
