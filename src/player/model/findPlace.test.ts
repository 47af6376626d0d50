/*
 * Checks by tables how findPlace weighs what the device, the backend and the library say, and what
 * beginAt makes of the result. Ages are handed in as numbers, so no clock is needed. find() turns
 * the short notation of a row into the real arguments; the second table feeds the replaces of one
 * call into another, as happens when a learner watches on and the place is sent later. A row that
 * begins with dots continues the one above it.
 */
import { beginAt, findPlace, type Place } from './findPlace';

/** A second of the film, "seen" to its end, or "none" where it was not begun. */
type Where = number | 'seen' | 'none';
type MinutesAgo = number;
interface Sources {
  /** What was watched on this device: from where the learner was shown the film, to where they got. */
  device?: [from: Where, to: Where, MinutesAgo];
  /** The backend could not be asked before that. */
  isGuess?: boolean;
  /** 0 minutes ago is the answer to a question asked now. */
  backend?: [Where, MinutesAgo];
  library?: [Where, MinutesAgo];
}

const ages = (minutes: number) => ({ ageMs: minutes * 60_000 });
const placeAt = (where: Exclude<Where, 'none'>): Place =>
  where === 'seen' ? { lastWatchedSecond: 1790, isCompleted: true } : { lastWatchedSecond: where, isCompleted: false };
/**
 * Null says that the film was not begun, which is an answer; a source that is left out stays
 * undefined and says nothing.
 */
const placeOrNone = (where: Where) => (where === 'none' ? null : placeAt(where));
const said = (source?: [Where, MinutesAgo]) => source && { place: placeOrNone(source[0]), ...ages(source[1]) };

/**
 * For the device, [300, 20, 0.5] becomes the place 20, which replaces 300, with an age of 30,000
 * ms. A "from" of "none" gives an empty replaces, as there was no place to give up.
 */
function find({ device, isGuess = false, backend, library }: Sources) {
  const [from = 'none', to = 'none', minutes = 0] = device ?? [];
  const watched = device && { replaces: from === 'none' ? [] : [placeAt(from)], isSure: !isGuess, ...ages(minutes) };
  return findPlace({
    device: watched && to !== 'none' ? { place: placeAt(to), ...watched } : undefined,
    backend: said(backend),
    library: said(library),
  });
}

// "Surely" is isSure, on which PlaceInFilm goes ahead without asking the backend. Against a fresh
// answer the device wins if the backend still has the place it replaces, even when it is further
// back: 20 over 300. Otherwise the place further on wins: 310 over 200, but 900 over 310.
it.each<[rule: string, Sources, goesOnAt: Where | undefined, 'surely' | 'perhaps']>([
  ['nobody knows', {}, undefined, 'perhaps'],
  ['the backend answers', { backend: [300, 0], library: [125, 0.5] }, 300, 'surely'],
  ['... that the film was not begun', { backend: ['none', 0] }, 'none', 'surely'],
  ['the library is fresh', { library: [125, 0.5] }, 125, 'surely'],
  ['... and what the backend had is long ago', { backend: [340, 60], library: [900, 0.5] }, 900, 'surely'],
  ['... and so is what the backend had', { backend: [340, 0.2], library: [125, 0.5] }, 340, 'perhaps'],
  ['the library is old', { library: [125, 5] }, 125, 'perhaps'],
  ['... and what the backend had is newer', { backend: [340, 5], library: [125, 10] }, 340, 'perhaps'],

  ['this device was there just now', { device: [300, 20, 0.5], backend: [300, 1], library: [300, 0.6] }, 20, 'surely'],
  ['... by a guess', { device: [125, 128, 0.5], isGuess: true, library: [125, 5] }, 128, 'perhaps'],
  ['... that was right', { device: [125, 128, 0.5], isGuess: true, backend: [125, 0] }, 128, 'surely'],
  ['... that was wrong', { device: [125, 128, 0.5], isGuess: true, backend: [300, 0] }, 300, 'surely'],

  ['this device was there an hour ago', { device: [103, 310, 60] }, 310, 'perhaps'],
  ['... and nobody since', { device: [300, 20, 60], backend: [300, 0] }, 20, 'surely'],
  ['... and nobody ever', { device: ['none', 310, 60], backend: ['none', 0] }, 310, 'surely'],
  ['... and another one since, less far', { device: [103, 310, 60], backend: [200, 0] }, 310, 'surely'],
  ['... and another one since, further', { device: [103, 310, 60], backend: [900, 0] }, 900, 'surely'],
  ['... and another one since, to the end', { device: [103, 310, 60], backend: ['seen', 0] }, 'seen', 'surely'],
  ['... for the second time', { device: ['seen', 310, 60], backend: ['seen', 0] }, 310, 'surely'],
])('%s', (_rule, sources, goesOnAt, certainty) => {
  const { place, isSure } = find(sources);
  expect(place).toEqual(goesOnAt === undefined ? undefined : placeOrNone(goesOnAt));
  expect(isSure).toBe(certainty === 'surely');
});

// The learner goes on from there without a network, and back to the 20th second by their own choice.
it.each<[what: string, Sources, had: Where]>([
  ['what the backend had', { backend: [300, 0] }, 300],
  ['what an old library listed, if that was true', { library: [300, 5] }, 300],
  ['a place of this device that reached the backend meanwhile', { device: [103, 340, 0.5] }, 340],
  ['... or did not', { device: [103, 340, 60] }, 103],
  ['a film that was seen, when nobody knew', {}, 'seen'],
])('may be replaced: %s', (_what, sources, had) => {
  // The sources of the row yield the replaces, and a device place at 20, an hour old, carries
  // them. It wins while the backend still has what the row names, and gives way to 900, which was
  // not replaced and lies further on.
  const device = { place: placeAt(20), replaces: find(sources).replaces, isSure: true, ...ages(60) };
  expect(findPlace({ device, backend: said([had, 0]) }).place).toEqual(placeAt(20));
  expect(findPlace({ device, backend: said([900, 0]) }).place).toEqual(placeAt(900));
});

// The last column is the second from which watching counts as a place. It is 3 when the film has
// gone where it should, so going back from 300 is taken as a choice. It is 300 when the learner
// had moved before the answer came, so that being further back does not cost them the old place.
it.each<[what: string, Where, isLate: boolean, goesTo: number | null, keptFrom: number]>([
  ['goes where the learner left off', 300, false, 300, 3],
  ['stays where they have gone meanwhile, and keeps the place until they get further', 300, true, null, 300],
  ['begins anew when it was seen', 'seen', false, null, 3],
  ['... from wherever they have gone', 'seen', true, null, 3],
  ['begins at its start when it was not begun', 'none', false, null, 3],
])('a film %s', (_what, leftOff, isLate, second, leastSecond) => {
  expect(beginAt(placeOrNone(leftOff), isLate)).toEqual({ second, leastSecond });
});
