/*
 * Tests the search for a card's subtitle line, the splitting of a line around its word, and the
 * shift from the stored clip to its film. The cues hold the same sentence twice, a line with tags
 * and one with music only, so that distance and normalizing both matter.
 */
import type { SubtitleCue } from '@/subtitles/model/cue';
import { onboardingClipFilmSeconds } from './onboardingClip';
import { pickSceneCue, splitOnWord } from './sceneCue';

const cues = [
  [10, 12, 'I was <i>there</i>, long ago.'],
  [12, 15, 'Well, it is a piece of cake!'],
  [16, 18, 'Nobody is going anywhere.'],
  [60, 62, 'Well, it is a piece of cake!'],
  [80, 90, '♪'],
].map(([start, end, text], index) => ({
  index,
  startMs: Number(start) * 1000,
  endMs: Number(end) * 1000,
  text,
})) as SubtitleCue[];

// At 58 the window runs from 46 to 61 seconds, so only the later of the two equal lines is in
// reach. At 14, "going" begins with "go" and scores 2, which beats the 1 of the line being heard.
it.each<[string, number | null, string | null, string | null, number | null]>([
  ['the very line nearest to the second', 58, 'well it is a piece of cake', null, 3],
  ['a line that holds the sentence', 14, 'a piece of cake', null, 1],
  ['the line with the word before the one that is heard', 14, null, 'go', 2],
  ['the line that is heard', 11, null, 'zebra', 0],
  ['nothing far from any line', 40, null, 'cake', null],
  ['nothing in music', 85, null, 'cake', null],
  ['the very line without a second', null, 'I was there long ago', null, 0],
  ['nothing by the word alone', null, null, 'cake', null],
])('finds %s', (_what, second, line, word, index) => {
  expect(pickSceneCue(cues, second, line, word)?.index ?? null).toBe(index);
});

// "studies" is found through its stem "studi", and the match then grows to the whole "Studied".
// "hat" must not be taken from inside "What" while it also stands alone.
it.each([
  ['She Studied hard.', 'studies', ['She ', 'Studied', ' hard.']],
  ['That’s a piece of cake', 'Piece of cake', ['That’s a ', 'piece of cake', '']],
  ['Say (what?)', 'what?', ['Say (', 'what?', ')']],
  ['What does your hat look like?', 'hat', ['What does your ', 'hat', ' look like?']],
  ['He is rerunning it', 'run', ['He is re', 'run', 'ning it']],
  ['So she’ll come', "She'll", ['So ', 'she’ll', ' come']],
  ['He ran', 'run', null],
  ['Hi', ' ', null],
])('splits %j on %j', (line, word, parts) => {
  expect(splitOnWord(line, word)).toEqual(parts);
});

it('places what was saved from the stored clip in its film', () => {
  const film = '1ddd8301-9155-42d6-94cb-abf2abe8bb78';
  // The clip's 12.8 seconds have one second of slack: 13.8 still moves by 447.5, but 14 stays.
  expect([5, 13.8, 14, null].map((second) => onboardingClipFilmSeconds(film, second))).toEqual([
    452.5,
    461.3,
    14,
    null,
  ]);
  expect(onboardingClipFilmSeconds('other', 5)).toBe(5);
});
