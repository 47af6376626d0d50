// What replies are made of. `replyShapes.ts` puts them together from the types in `shapes/`.
// A schema library (16 kB more in the first script) would have each type written twice, and fail a whole reply for one
// bad record.

/** Gives a part of a reply as its type has it; NOTHING when it is missing, or something else. */
export type Shape = (value: unknown) => unknown;

export const NOTHING = Symbol('nothing');

let lacksPart = false;

/** Gives a whole reply as its type has it, and tells whether it, or a record in it, is lost for want of a part. */
export function fitReply(shape: Shape, reply: unknown): { fitted: unknown; hasLoss: boolean } {
  lacksPart = false;
  const fitted = shape(reply);
  return { fitted, hasLoss: lacksPart || fitted === NOTHING };
}

/** Ids come as numbers, too. */
export const text: Shape = (value) =>
  typeof value === 'string' ? value : typeof value === 'number' ? String(value) : NOTHING;

export const filledText: Shape = (value) => text(value) || NOTHING;

export const word =
  (expected: string): Shape =>
  (value) =>
    value === expected ? value : NOTHING;

export const number: Shape = (value) => (Number.isFinite(value) ? value : NOTHING);

export const flag: Shape = (value) => (typeof value === 'boolean' ? value : NOTHING);

/** A broken element costs that element only. */
export const list =
  (element: Shape): Shape =>
  (value) =>
    Array.isArray(value) ? value.map(element).filter((fitted) => fitted !== NOTHING) : NOTHING;

/** For a list that is of no use with a part missing. */
export const wholeList = (element: Shape): Shape => {
  const fit = list(element);
  return (value) => {
    const fitted = fit(value);
    return Array.isArray(fitted) && fitted.length > 0 && fitted.length === Object(value).length ? fitted : NOTHING;
  };
};

/** With the fields that are named; what else came goes. An empty record says nothing, unless all of it may be missing. */
export const record = (fields: Readonly<Record<string, Shape>>): Shape => {
  const shapes = Object.entries(fields);
  return (value) => {
    if (!isRecord(value)) return NOTHING;
    const isEmpty = value !== EMPTY && Object.keys(value).length === 0;
    const fitted: Record<string, unknown> = {};
    for (const [name, shape] of shapes) {
      const part = shape(value[name]);
      if (isEmpty && part !== undefined && part !== null) return NOTHING;
      if (part === NOTHING) {
        // A word that the app does not know is nothing wrong: later ones will come.
        lacksPart ||= typeof value[name] !== 'string' || shape === number;
        return NOTHING;
      }
      if (part !== undefined || name in value) fitted[name] = part;
    }
    return fitted;
  };
};

/** A record by names that nobody knows beforehand. */
export const recordOf =
  (element: Shape): Shape =>
  (value) =>
    isRecord(value)
      ? Object.fromEntries(
          Object.entries(value)
            .map(([name, part]) => [name, element(part)])
            .filter(([, fitted]) => fitted !== NOTHING),
        )
      : NOTHING;

/** The first of them that fits. */
export const either =
  (...shapes: Shape[]): Shape =>
  (value) => {
    for (const shape of shapes) {
      const fitted = shape(value);
      if (fitted !== NOTHING) return fitted;
    }
    return NOTHING;
  };

export const localizedText = either(text, recordOf(text));

/** Where there is nothing, the substitute takes its place. */
export const or =
  (substitute: unknown, shape: Shape): Shape =>
  (value) => {
    const fitted = shape(value);
    return fitted === NOTHING ? substitute : fitted;
  };

/** What JSON leaves out is undefined. */
export const given =
  (shape: Shape): Shape =>
  (value) =>
    value === undefined ? NOTHING : shape(value);

/** A record that is always there: an empty one takes its place. */
export const orEmpty = (shape: Shape): Shape => or(shape(EMPTY), shape);

const EMPTY = {};

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
