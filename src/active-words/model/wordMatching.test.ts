import { shortMeaning, splitMeaning } from './meanings';
import { daysUntil, nextActiveState, sessionWordCount, taskForStage, todayWordCount } from './practiceRules';
import { changedWordIndexes, tidyTranscript } from './transcript';
import { buildRecallCloze, findWordInText, recallMatches, textUsesWord } from './wordMatching';

it.each([
  ['run', ['It runs.', 'the runner', 'running', 'the run’s end'], ['She ran.', 'a rerun', 'runnin']],
  ['happy', ['happier', 'They lived HAPPILY ever after'], ['unhappy']],
  ['make', ['making', 'the maker'], ['I made it']],
  ['stopped', ['stop', 'It stops', 'stopping'], ['top']],
  ['give up', ['Giving it up is hard', 'give them all up'], ['give all of them up', 'I gave up']],
  ['well-known', ['a well-known place'], ['he is known well']],
  ["don't", ['I don’t know'], ['I do not know']],
  ['don', ['Don left'], ["I don't know"]],
  ['art', ['an art'], ['a party']],
  ['brake', ["I said 'brakes'.", '‘Brake!’ he said', "the brakes' noise"], ["O'Brake left"]],
  ["goin'", ["Where are you goin'?", 'goin’ home'], ['go in']],
  ['dog house', ["the dogs' big house"], []],
  ['کتاب', [], ['a book', '']],
])('finds “%s” in its regular forms only', (word, using, others) => {
  expect(using.filter((text) => !textUsesWord(text, word))).toEqual([]);
  expect(others.filter((text) => textUsesWord(text, word))).toEqual([]);
});

it('keeps the places of the text as it was given', () => {
  const text = 'İ said: “We were running”';
  expect(text.slice(findWordInText(text, 'run')?.start, findWordInText(text, 'run')?.end)).toBe('running');
});

it('cuts a gap into the film line, and takes its form as an answer', () => {
  expect(buildRecallCloze('She was running late.', 'run')).toEqual({
    before: 'She was ',
    hint: 'r______',
    after: ' late.',
    answerInLine: 'running',
  });
  expect(buildRecallCloze('  ', 'run')).toBeNull();
  expect(buildRecallCloze('She left.', 'run')).toBeNull();
  expect(['Run', 'I run every day', 'runnin', ''].map((answer) => recallMatches(answer, 'run', 'running'))).toEqual([
    true,
    true,
    false,
    false,
  ]);
});

it('shortens meanings to what a card has room for', () => {
  const long = '۱، ۲، ۳، ۴ (رسمی)\n\n(فقط یادداشت)\nالف, ب; پ؛ ت\nسوم';
  expect(shortMeaning(long)).toBe('۱، ۲، ۳\nالف، ب، پ');
  expect(shortMeaning(' (یادداشت) ')).toBe('(یادداشت)');
  expect(splitMeaning('دویدن، اداره کردن\nفرار')).toEqual({ main: 'دویدن', rest: 'اداره کردن، فرار' });
  expect(splitMeaning(null)).toEqual({ main: '', rest: '' });
});

it('takes a word up the ladder, and lets it rest longer each time', () => {
  const now = new Date('2026-05-04T09:00:00.000Z');
  const days = (stage: number, passed: boolean) => {
    const next = nextActiveState(stage, passed, now);
    return [next.stage, daysUntil(next.nextDue, now), next.activatedNow];
  };
  expect([0, 1, 2, 3, 7].map((stage) => days(stage, true))).toEqual([
    [1, 1, false],
    [2, 3, false],
    [3, 21, true],
    [3, 45, false],
    [3, 45, false],
  ]);
  expect(days(2, false)).toEqual([2, 1, false]);
  expect([0, 1, 2, 3].map(taskForStage)).toEqual(['recall', 'sentence', 'speak', 'sentence']);
  expect(['2026-05-05T21:00:00.000Z', '2026-05-01', 'soon'].map((iso) => daysUntil(iso, now))).toEqual([2, 0, 0]);
});

it.each([
  [2, 10, 5, 5],
  [0, 3, 3, 3],
  [8, 10, 5, 8],
  [0, 0, 0, 0],
])('with %i due and %i new words a session has %i, and today %i', (due, fresh, session, today) => {
  expect([sessionWordCount(due, fresh), todayWordCount(due, fresh)]).toEqual([session, today]);
});

it.each([
  ['  HELLO   WORLD ', 'Hello world'],
  ["I'M HERE", "I'm here"],
  ['WHAT DO I DO', 'What do I do'],
  ['Hello  WORLD', 'Hello WORLD'],
  [' سلام  ۱۲ ', 'سلام ۱۲'],
])('writes “%s” as people do', (heard, written) => {
  expect(tidyTranscript(heard)).toBe(written);
});

it.each([
  ['the cat sat', 'the hat sat', [1]],
  ['a b', 'b a', [1]],
  ['hello world', 'hello - world', []],
  ['I saw it', 'i saw it.', []],
  ['', 'a b', [0, 1]],
  ['a b', '', []],
])('marks what changed from “%s” to “%s”', (before, after, changed) => {
  expect(changedWordIndexes(before, after)).toEqual(changed);
});
