import { type BilingualText, type Video, videoNamed } from './catalog';
import { type Cue, cuesOf, type Phrase } from './cues';
import { uuidFor } from './ids';
import scripts from './scenes.json';

/** A short stretch of a film that stands by itself: the scene of a day, or the clip of a mission. */
export interface Scene {
  id: string;
  video: Video;
  /** Position in the film, from 1, and how many scenes the film has. */
  number: number;
  total: number;
  title: BilingualText;
  hook: BilingualText;
  /** What happens, for who could not follow. */
  storyFa: string;
  startMs: number;
  endMs: number;
  cues: Cue[];
}

/** Room before the first line and after the last. */
const MARGIN_MS = 400;

let made: Scene[] | undefined;

/** All scenes, film by film. */
export function scenes(): Scene[] {
  made ??= Object.entries(scripts).flatMap(([name, script]) => scenesOf(videoNamed(name), name, script));
  return made;
}

export const findScene = (id: string): Scene | undefined => scenes().find((scene) => scene.id === id);

export const phrasesOf = (scene: Scene): (Phrase & { cue: Cue })[] =>
  scene.cues.flatMap((cue) => cue.phrases.map((phrase) => ({ ...phrase, cue })));

type Script = { lines: number[]; title: BilingualText; hook: BilingualText; story: string }[];

function scenesOf(video: Video, name: string, script: Script): Scene[] {
  return script.map(({ lines: [first = 0, last = 0], title, hook, story }, index) => {
    const cues = cuesOf(video).slice(first, last + 1);
    return {
      id: uuidFor(`scene-${name}-${index + 1}`),
      video,
      number: index + 1,
      total: script.length,
      title,
      hook,
      storyFa: story,
      startMs: Math.max(0, (cues[0]?.startMs ?? 0) - MARGIN_MS),
      endMs: (cues.at(-1)?.endMs ?? 0) + MARGIN_MS,
      cues,
    };
  });
}
