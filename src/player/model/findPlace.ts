/** How far a film was watched. */
export interface Place {
  lastWatchedSecond: number;
  isCompleted: boolean;
}

/** What somebody says of the place in a film: null when it was not begun. Who does not know says nothing at all. */
export interface Said {
  place: Place | null;
  /** How long ago; 0 is the answer to a question asked just now. */
  ageMs: number;
}

/** What is watched may take the place of what the learner was shown, and left. */
export interface Claim {
  replaces: Place[];
  /** The backend had just said so. Otherwise it is asked before anything is replaced. */
  isSure: boolean;
}

/** How far this device has got, as long as the backend has not heard of it. */
export type Reached = Said & Claim & { place: Place };

/** Nothing has happened since that nobody here knows of. */
export const LATEST_FOR_MS = 60_000;

/** Who watches from the start because nobody knows the place may have seen the film, and begins it anew. */
const SEEN: Place = { lastWatchedSecond: 0, isCompleted: true };

interface Sources {
  device?: Reached;
  backend?: Said;
  library?: Said;
}

/** Where a learner goes on in a film (undefined: nobody knows), and what watching on from there may replace. */
export function findPlace({ device, backend, library }: Sources): Claim & { place: Place | null | undefined } {
  if (device?.isSure && device.ageMs < LATEST_FOR_MS) return goOnFrom(device, true);
  // A fresh library is as good as an answer, unless the backend itself has spoken about as lately.
  const isSure = backend?.ageMs === 0 || (isLatest(library) && !isLatest(backend));
  const latest = library && (!backend || library.ageMs < backend.ageMs) ? library : backend;
  if (device && (!latest || mayReplace(device, latest.place))) return goOnFrom(device, isSure, latest?.place);
  if (!latest) return { place: undefined, replaces: [SEEN], isSure };
  return { place: latest.place, replaces: latest.place ? [latest.place] : [], isSure };
}

/** Nobody misses the first moments of a film. */
export const LEAST_SECOND = 3;

interface Beginning {
  /** Where the film goes; null when it stays where it is. */
  second: number | null;
  /** What is watched before it is no place. */
  leastSecond: number;
}

/**
 * What a loaded film does once its place is known. It stays with a learner who has gone to another one by then. They were
 * not shown the place where they had left off, so they keep it until they get further.
 */
export function beginAt(place: Place | null | undefined, hasChosen: boolean): Beginning {
  const second = place && !place.isCompleted ? place.lastWatchedSecond : null;
  if (hasChosen) return { second: null, leastSecond: Math.max(LEAST_SECOND, second ?? 0) };
  return { second, leastSecond: LEAST_SECOND };
}

const isLatest = (said: Said | undefined) => said !== undefined && said.ageMs < LATEST_FOR_MS;

const goOnFrom = ({ place, replaces }: Reached, isSure: boolean, known?: Place | null) => ({
  place,
  replaces: [...replaces, ...(known ? [known] : []), place],
  isSure,
});

/** Another device may have gone on with the film meanwhile: then whoever is further counts. */
const mayReplace = ({ place, replaces }: Reached, known: Place | null): boolean =>
  !known ||
  place.lastWatchedSecond >= known.lastWatchedSecond ||
  replaces.some((left) =>
    left.isCompleted ? known.isCompleted : !known.isCompleted && left.lastWatchedSecond === known.lastWatchedSecond,
  );
