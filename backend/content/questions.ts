import { createHash } from 'node:crypto';
import type { Cue } from './cues';
import { phrasesOf, type Scene, scenes } from './scenes';

/** A question about what is said in a scene; the first option is the right one until `ask` mixes them. */
export interface Question {
  id: string;
  prompt: string;
  options: { id: string; text: string }[];
  correctOptionId: string;
  explanationFa: string;
  /** The line that holds the answer. */
  cue: Cue;
}

interface QuestionSets {
  /** Guessed after the first listening. */
  before: Question[];
  /** Answered after the practice. */
  after: Question[];
}

const OPTIONS = 4;
const SHORTEST_LINE = 12;
const made = new Map<string, QuestionSets>();

/** The questions of a scene: always the same, so that answers can be checked at any time. */
export function questionsAbout(scene: Scene): QuestionSets {
  let sets = made.get(scene.id);
  if (!sets) {
    const [heardFirst, heardThen] = shuffled(
      scene.cues.filter(({ text }) => text.length >= SHORTEST_LINE),
      `${scene.id}-heard`,
    );
    const [answeredFirst, answeredThen] = shuffled(exchangesIn(scene), `${scene.id}-answered`);
    const [firstPhrase, thenPhrase, lastPhrase] = shuffled(phrasesOf(scene), `${scene.id}-phrases`);
    // The question about a line comes first: the next one shows which lines the scene has.
    sets = {
      before: [
        ...(heardFirst ? [askWhatWasHeard(scene, heardFirst)] : []),
        ...(answeredFirst ? [askWhatFollowed(scene, answeredFirst)] : []),
        ...(firstPhrase ? [askMeaning(scene, firstPhrase)] : []),
      ],
      after: [
        ...(heardThen ? [askWhatWasHeard(scene, heardThen)] : []),
        ...(answeredThen ? [askWhatFollowed(scene, answeredThen)] : []),
        ...(thenPhrase ? [askMeaning(scene, thenPhrase)] : []),
        ...(lastPhrase ? [askMeaning(scene, lastPhrase)] : []),
      ],
    };
    made.set(scene.id, sets);
  }
  return sets;
}

function askWhatWasHeard(scene: Scene, cue: Cue): Question {
  const elsewhere = scenes()
    .filter((other) => other.video.id !== scene.video.id)
    .flatMap(({ cues }) => cues);
  return ask(`${scene.id}-heard-${cue.startMs}`, {
    prompt: 'Which of these lines do you hear?',
    right: cue.text,
    // Lines of about the same length, so that length gives nothing away.
    wrong: elsewhere
      .filter(({ text }) => text.length >= SHORTEST_LINE && Math.abs(text.length - cue.text.length) < 15)
      .map(({ text }) => text),
    explanationFa: `این خط یعنی: «${cue.textFa}»`,
    cue,
  });
}

function askWhatFollowed(scene: Scene, [line, answer]: [Cue, Cue]): Question {
  return ask(`${scene.id}-followed-${line.startMs}`, {
    prompt: `What comes right after “${line.text}”?`,
    right: answer.text,
    wrong: scene.cues.filter((cue) => cue !== line).map(({ text }) => text),
    explanationFa: `جواب این بود: «${answer.textFa}»`,
    cue: answer,
  });
}

function askMeaning(scene: Scene, phrase: ReturnType<typeof phrasesOf>[number]): Question {
  const sameKind = scenes()
    .filter((other) => other.id !== scene.id)
    .flatMap(phrasesOf)
    .filter(({ type }) => type === phrase.type);
  return ask(`${scene.id}-meaning-${phrase.phrase}`, {
    prompt: `In this scene, what does “${phrase.phrase}” mean?`,
    right: phrase.meaning,
    wrong: sameKind.filter((other) => other.phrase !== phrase.phrase).map(({ meaning }) => meaning),
    explanationFa: `«${phrase.phrase}» یعنی ${phrase.meaningFa}.`,
    cue: phrase.cue,
  });
}

interface Draft {
  prompt: string;
  right: string;
  wrong: string[];
  explanationFa: string;
  cue: Cue;
}

function ask(id: string, { prompt, right, wrong, explanationFa, cue }: Draft): Question {
  const others = new Set(shuffled(wrong, id).filter((text) => text !== right));
  const texts = shuffled([right, ...[...others].slice(0, OPTIONS - 1)], `${id}-order`);
  const options = texts.map((text, index) => ({ id: 'abcd'.charAt(index), text }));
  const correctOptionId = options.find(({ text }) => text === right)?.id ?? '';
  return { id: digest(id).slice(0, 16), prompt, options, correctOptionId, explanationFa, cue };
}

/** Neighbouring lines; the second is what follows the first. */
const exchangesIn = ({ cues }: Scene) =>
  cues.slice(1).map((answer, index): [Cue, Cue] => [cues[index] ?? answer, answer]);

const shuffled = <T>(list: T[], seed: string): T[] =>
  list
    .map((item, index) => ({ item, rank: digest(`${seed}-${index}`) }))
    .sort((a, b) => (a.rank < b.rank ? -1 : 1))
    .map(({ item }) => item);

const digest = (text: string) => createHash('sha256').update(text).digest('hex');
