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
