import type { GrammarRoadmap, GrammarRoadmapConcept } from '@/api/shapes/grammar';

// The grammar course as the learner walks it: four levels, each with its topics.

export const GRAMMAR_LEVEL_ORDER = ['A2', 'B1', 'B2', 'C1'] as const;
export type GrammarLevelKey = (typeof GRAMMAR_LEVEL_ORDER)[number];

export type GrammarTopicStatus = 'learned' | 'reviewing' | 'new';

export interface GrammarPathTopic {
  /** The concept's key. */
  id: string;
  title: string;
  titleFa: string;
  level: GrammarLevelKey;
  status: GrammarTopicStatus;
  /** Its level is not open to the learner yet. */
  locked: boolean;
}

export interface GrammarLevelConfig {
  key: GrammarLevelKey;
  labelKey: `grammar_roadmap.level_${GrammarLevelKey}_label`;
  sublabelKey: `grammar_roadmap.level_${GrammarLevelKey}_sublabel`;
  unlocked: boolean;
}

export interface GrammarLearningPath {
  topicsByLevel: Record<GrammarLevelKey, GrammarPathTopic[]>;
  levelConfigs: GrammarLevelConfig[];
  totalDone: number;
  totalCount: number;
  /** What to continue with. */
  nextTopic: GrammarPathTopic | null;
  progressPercent: number;
}

const isGrammarLevelKey = (code: string): code is GrammarLevelKey =>
  (GRAMMAR_LEVEL_ORDER as readonly string[]).includes(code);

/** The course has no section for the outermost levels: they join their neighbours. */
function clampToGrammarLevelKey(code: string | null | undefined): GrammarLevelKey | undefined {
  if (!code) return undefined;
  if (isGrammarLevelKey(code)) return code;
  return code === 'A1' ? 'A2' : code === 'C2' ? 'C1' : undefined;
}

/** Everything up to the given level is open; without one, everything. */
function buildLevelConfigs(highestOpen?: GrammarLevelKey): GrammarLevelConfig[] {
  const last = highestOpen ? GRAMMAR_LEVEL_ORDER.indexOf(highestOpen) : GRAMMAR_LEVEL_ORDER.length - 1;
  return GRAMMAR_LEVEL_ORDER.map((key, index) => ({
    key,
    labelKey: `grammar_roadmap.level_${key}_label`,
    sublabelKey: `grammar_roadmap.level_${key}_sublabel`,
    unlocked: index <= last,
  }));
}

/** `enrolled` are the concepts in the learner's own queue: they count as in review before the backend knows of them. */
export function mapGrammarRoadmapToLearningPath(
  roadmap: GrammarRoadmap | null | undefined,
  enrolled?: ReadonlySet<string>,
): GrammarLearningPath | null {
  if (!roadmap) return null;
  const levelConfigs = buildLevelConfigs(clampToGrammarLevelKey(roadmap.level));
  const open = new Set(levelConfigs.filter(({ unlocked }) => unlocked).map(({ key }) => key));
  const topicsByLevel: GrammarLearningPath['topicsByLevel'] = { A2: [], B1: [], B2: [], C1: [] };
  for (const { concept, level } of flattenConcepts(roadmap)) {
    topicsByLevel[level].push({
      id: concept.concept_key,
      title: concept.title,
      titleFa: concept.title_fa,
      level,
      status: mapConceptStatus(concept, enrolled),
      locked: !open.has(level),
    });
  }
  const topics = inPathOrder(topicsByLevel);
  const totalDone = topics.filter(({ status }) => status === 'learned').length;
  return {
    topicsByLevel,
    levelConfigs,
    totalDone,
    totalCount: topics.length,
    nextTopic:
      topics.find(({ status }) => status === 'reviewing') ??
      topics.find(({ status, locked }) => status === 'new' && !locked) ??
      null,
    progressPercent: roadmap.progress_percent ?? percentOf(totalDone, topics.length),
  };
}

/** To the nearest whole number; 0 of nothing. */
export const percentOf = (part: number, whole: number): number => (whole === 0 ? 0 : Math.round((part / whole) * 100));

/** What to take after a topic: the next one that is open and not learned yet. */
export function findNextRoadmapTopic(path: GrammarLearningPath, topicId: string): GrammarPathTopic | null {
  const topics = inPathOrder(path.topicsByLevel);
  const position = topics.findIndex(({ id }) => id === topicId);
  if (position < 0) return null;
  return topics.slice(position + 1).find(({ locked, status }) => !locked && status !== 'learned') ?? null;
}

const inPathOrder = (topicsByLevel: GrammarLearningPath['topicsByLevel']) =>
  GRAMMAR_LEVEL_ORDER.flatMap((level) => topicsByLevel[level]);

/** In the order of the course; acts with the same number take turns. */
const flattenConcepts = (roadmap: GrammarRoadmap) =>
  (roadmap.acts ?? [])
    .flatMap((act) =>
      act.concepts.flatMap((concept, index) => {
        const level = clampToGrammarLevelKey(concept.cefr_level);
        return level ? [{ concept, level, act: act.act_order, index }] : [];
      }),
    )
    .sort((one, other) => one.act - other.act || one.index - other.index);

function mapConceptStatus(concept: GrammarRoadmapConcept, enrolled?: ReadonlySet<string>): GrammarTopicStatus {
  if (concept.mastered) return 'learned';
  return concept.quiz_passed || enrolled?.has(concept.concept_key) ? 'reviewing' : 'new';
}
