import { type BilingualText, findSeries, seriesNamed, type Video, videoNamed } from './catalog';
import table from './challenges.json';
import { type Concept, type ConceptLine, concepts } from './grammar';
import { uuidFor } from './ids';
import { type Scene, scenes } from './scenes';

/** A course at one pace: days with steps, or a trail of missions with an assessment at its end. */
export interface Challenge {
  id: string;
  slug: string;
  title: BilingualText;
  description: BilingualText;
  level: string;
  category: string;
  coverImageUrl: string;
  /** Of a challenge with days: the path that it belongs to, and its minutes a day. */
  pathKey: string | null;
  trackMinutes: number | null;
  days: Day[];
  /** In both models, in their order. */
  missions: Mission[];
}

export interface Path {
  key: string;
  level: string;
  title: BilingualText;
  description: BilingualText;
  category: string;
  coverImageUrl: string;
  /** Without a challenge a track is not published yet. */
  tracks: { minutes: number; challenge: Challenge | null }[];
}

export interface Day {
  index: number;
  steps: Step[];
}

/** What a learner has done is kept by `doneAs`, so that it counts at every pace of a path. */
export type Step = { id: string; minutes: number } & (
  | { type: 'clip_node'; doneAs: string; mission: Mission }
  | { type: 'grammar_node'; doneAs: string; lesson: Lesson }
  | { type: 'leitner_review'; doneAs: null }
);

export interface Mission {
  id: string;
  type: 'mission' | 'assessment';
  order: number;
  scene: Scene;
}

export interface Lesson {
  concept: Concept;
  /** A line of the day's clips that shows it. */
  clip: { mission: Mission; line: ConceptLine } | null;
}

const CLIP_MINUTES = 5;
const LESSON_MINUTES = 4;
const REVIEW_MINUTES = 1;

/** Clips a day, by minutes a day. The longest track is not published. */
const TRACKS = [
  { minutes: 10, clips: 1 },
  { minutes: 20, clips: 3 },
  { minutes: 30, clips: 5 },
  { minutes: 45, clips: 0 },
];

let made: { paths: Path[]; challenges: Challenge[] } | undefined;

function all() {
  if (!made) {
    const paths = table.paths.map(makePath);
    const tracks = paths.flatMap((path) => path.tracks.flatMap(({ challenge }) => challenge ?? []));
    made = { paths, challenges: [...tracks, ...table.trails.map(makeTrail)] };
  }
  return made;
}

export const paths = (): Path[] => all().paths;
export const challenges = (): Challenge[] => all().challenges;

export const findChallenge = (id: string): Challenge | undefined => challenges().find((one) => one.id === id);

/** By its readable name, such as "cake-delivery-10". */
export function challengeNamed(slug: string): Challenge {
  const challenge = challenges().find((one) => one.slug === slug);
  if (!challenge) throw new Error(`There is no challenge "${slug}"`);
  return challenge;
}

function makePath({ films, cover, ...path }: (typeof table.paths)[number]): Path {
  const missions = missionsFrom(path.key, films);
  const coverImageUrl = coverOf(cover);
  return {
    ...path,
    coverImageUrl,
    tracks: TRACKS.map(({ minutes, clips }) => {
      if (clips === 0 || missions.length === 0) return { minutes, challenge: null };
      const slug = `${path.key}-${minutes}`;
      const days = makeDays(slug, path, missions, clips);
      const { key: pathKey, ...texts } = path;
      const id = uuidFor(`challenge-${slug}`);
      return {
        minutes,
        challenge: { ...texts, id, slug, coverImageUrl, pathKey, trackMinutes: minutes, days, missions },
      };
    }),
  };
}

function makeTrail({ films, assessment, cover, ...trail }: (typeof table.trails)[number]): Challenge {
  const missions = missionsFrom(trail.slug, films);
  const last = missionsFrom(trail.slug, [assessment])[0];
  if (last) missions.push({ ...last, type: 'assessment', order: missions.length });
  return {
    ...trail,
    id: uuidFor(`challenge-${trail.slug}`),
    coverImageUrl: coverOf(cover),
    pathKey: null,
    trackMinutes: null,
    days: [],
    missions,
  };
}

const coverOf = (name: string) => (findSeries(uuidFor(name)) ? seriesNamed(name) : videoNamed(name)).backdropUrl;

function missionsFrom(course: string, films: string[]): Mission[] {
  const videos: Video[] = films.map(videoNamed);
  return videos
    .flatMap((video) => scenes().filter((scene) => scene.video.id === video.id))
    .map((scene, order) => ({ id: uuidFor(`mission-${course}-${scene.id}`), type: 'mission', order, scene }));
}

function makeDays(slug: string, path: { key: string; level: string }, missions: Mission[], clipsADay: number): Day[] {
  const taught = new Set<string>();
  return Array.from({ length: Math.ceil(missions.length / clipsADay) }, (_, index) => {
    const clips = missions.slice(index * clipsADay, (index + 1) * clipsADay);
    const id = (step: string | number) => uuidFor(`step-${slug}-${index}-${step}`);
    const steps: Step[] = clips.map((mission) => ({
      id: id(mission.order),
      minutes: CLIP_MINUTES,
      type: 'clip_node',
      doneAs: mission.id,
      mission,
    }));
    const lesson = chooseLesson(clips, path.level, taught);
    if (lesson) {
      taught.add(lesson.concept.key);
      const doneAs = uuidFor(`lesson-${path.key}-${lesson.concept.key}`);
      steps.push({ id: id('grammar'), minutes: LESSON_MINUTES, type: 'grammar_node', doneAs, lesson });
    }
    steps.push({ id: id('review'), minutes: REVIEW_MINUTES, type: 'leitner_review', doneAs: null });
    return { index, steps };
  });
}

/** What no earlier day has taught: rather on the learner's level than above it, rather shown by the day's clips. */
function chooseLesson(clips: Mission[], level: string, taught: Set<string>): Lesson | null {
  const lessons = [...concepts().values()]
    .filter(({ key, lines }) => !taught.has(key) && lines.length > 1)
    .map((concept): Lesson => {
      for (const mission of clips) {
        const line = concept.lines.find(({ cue }) => mission.scene.cues.includes(cue));
        if (line) return { concept, clip: { mission, line } };
      }
      return { concept, clip: null };
    });
  const distance = ({ concept, clip }: Lesson) => (concept.level > level ? 2 : 0) + (clip ? 0 : 1);
  return lessons.sort((a, b) => distance(a) - distance(b))[0] ?? null;
}
