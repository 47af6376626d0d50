/*
 * Checks `correct` from two sides: sound sentences must come through untouched, and broken ones
 * must come out as exact repaired text. The first test runs over real material, the films' lines
 * and the dictionary's examples, and looks only at the notes. The two tables below it compare the
 * resulting text, so they also cover the capitals and end marks that are put in without a note. A
 * new or wider rule has to satisfy all three.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { readEnglishSenses } from '../../scripts/dictionary/wordList';
import { videos } from './catalog';
import { correct } from './corrections';

/** The lines of a film, from its file. */
const linesOf = (key: string) =>
  (JSON.parse(readFileSync(join(__dirname, '..', 'media', key), 'utf8')) as { cues: { text: string }[] }).cues;

// Looks at notes, not at text: a film line without a full stop gets one silently, and that is no
// correction.
it('finds nothing to correct in the films and in the dictionary', () => {
  // A video without subtitles has no cue file to read, so it adds an empty list.
  const lines = videos.flatMap(({ subtitles }) => (subtitles ? linesOf(subtitles.cues) : []).map(({ text }) => text));
  const examples = readEnglishSenses().flatMap(({ example }) => example ?? []);
  const sentences = [...lines, ...examples];
  // An empty list would pass the next check without testing anything, so the material has to be
  // there first.
  expect(sentences.length).toBeGreaterThan(1_000);
  // Comparing the filtered list with an empty one makes a failure print the sentences that were
  // wrongly touched.
  expect(sentences.filter((sentence) => correct(sentence).notes.length > 0)).toEqual([]);
});

it.each([
  'I use the phone my dad gave me last year.',
  'I live in a house that we bought two years ago.',
  'We eat the cake she made yesterday.',
  'I sleep badly because I had an accident last month.',
  'Yesterday was my birthday and I feel old.',
  'I make my own bread since last year.',
  'I got an A in math.',
  'The number of people is growing.',
  'My friend hamid is polite.',
  'The news is good.',
  'My boss is here and the bus was late.',
  'My maths is bad.',
  "My friend's is better.",
  'The series has two seasons.',
  "Where we live, it's quiet.",
  'They insist that she stay.',
  'I told him what you want.',
  'She is such a kind person.',
  'My father works as an engineer.',
  'He likes to read and write.',
  'She makes me laugh and cry.',
  'My sister and her husband live here.',
  'Tailor your needs to your job.',
])('leaves “%s” as it is', (sentence) => {
  expect(correct(sentence).text).toBe(sentence);
});

// Pairs of what is said and what must come out, often with several mistakes in one sentence. In
// the first, “go” has just “yesterday” before its subject and becomes “went”. “See” has more words
// before it, but “and” stands two places back and the last note was about the past, so it becomes
// “saw”. The full stop comes last, without a note.
it.each([
  ['Yesterday I go to the park and I see my friend', 'Yesterday I went to the park and I saw my friend.'],
  ['He look at me last night', 'He looked at me last night.'],
  ['She have 20 years old', 'She is 20 years old.'],
  ["He don't like tea", "He doesn't like tea."],
  ['They was late, and i was tired', 'They were late, and I was tired.'],
  ['Did you saw him?', 'Did you see him?'],
  ['My sister want to went home', 'My sister wants to go home.'],
  ["I'm work in a bank", "I'm working in a bank."],
  ['My sister say me a word yesterday', 'My sister told me a word yesterday.'],
  ['The teacher explained me the lesson', 'The teacher explained the lesson to me.'],
  ['I buyed two book', 'I bought two books.'],
  ['My friends likes it', 'My friends like it.'],
  ['My brakes is broken', 'My brakes are broken.'],
  ['The little children was late', 'The little children were late.'],
  ['The keys was in my bag', 'The keys were in my bag.'],
  ['her books has pictures', 'Her books have pictures.'],
  ['I look forward to see you', 'I look forward to seeing you.'],
  ['He enjoys to swim', 'He enjoys swimming.'],
  ['I have hungry', 'I am hungry.'],
  ['She gave me an advice', 'She gave me some advice.'],
  ['do you listen music', 'Do you listen to music?'],
  ['I am polite person', 'I am a polite person.'],
  ['My boss angry from me', 'My boss is angry with me.'],
  ['I want improve my english', 'I want to improve my English.'],
  ['She want that I go with her', 'She wants me to go with her.'],
  ["It isn't matter", "It doesn't matter."],
  ['I know him since 5 years', 'I have known him for 5 years.'],
  ['Why you are sad?', 'Why are you sad?'],
  ['I and my sister went with taxi', 'My sister and I went by taxi.'],
  ['i am happy becose my freind is beautifull', 'I am happy because my friend is beautiful.'],
  ['My mother cook dinner because it not work', "My mother cooks dinner because it doesn't work."],
  ['He look at me and laugh', 'He looks at me and laughs.'],
  ['I always late for work', 'I am always late for work.'],
  ['One of my best friend lives here', 'One of my best friends lives here.'],
  ['I need a umbrella and an university', 'I need an umbrella and a university.'],
])('puts “%s” right', (said, right) => {
  expect(correct(said).text).toBe(right);
});
