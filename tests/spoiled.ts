export interface Spoiled {
  /** Such as "data.days[].items[].lesson is missing". */
  fault: string;
  answer: unknown;
}

/** Every way in which one part of an answer can be wrong. In a list, the same part of all elements is. */
export function spoil(answer: unknown): Spoiled[] {
  const nothing = [{}, null, ''].map((nothing) => ({
    fault: `the answer is ${JSON.stringify(nothing)}`,
    answer: nothing as unknown,
  }));
  const sparing = { fault: 'what holds nothing is left out', answer: withoutNothings(answer) };
  return [
    ...nothing,
    sparing,
    ...partsOf(answer).flatMap((path) => WRONGS.map((wrong) => spoilPart(answer, path, wrong))),
  ];
}

/** As a backend would answer that leaves out what it does not have. The envelope stays. */
export const withoutNothings = (value: unknown): unknown =>
  Array.isArray(value)
    ? value.map(withoutNothings)
    : typeof value === 'object' && value !== null
      ? Object.fromEntries(
          Object.entries(value)
            .filter(([, part]) => !holdsNothing(part))
            .map(([name, part]) => [name, withoutNothings(part)]),
        )
      : value;

const holdsNothing = (value: unknown): boolean =>
  (value ?? '') === '' || (typeof value === 'object' && Object.keys(Object(value)).length === 0);

const WRONGS = ['missing', 'null', 'something else'] as const;

/** "[]" stands for all elements of a list. */
function partsOf(value: unknown, path: readonly string[] = []): string[][] {
  const parts = new Map<string, string[]>();
  const add = (found: string[][]) => {
    for (const part of found) parts.set(part.join('.'), part);
  };
  if (Array.isArray(value)) {
    if (value.length > 0) add([[...path, '[]']]);
    for (const element of value) add(partsOf(element, [...path, '[]']));
  } else if (typeof value === 'object' && value !== null) {
    for (const [name, part] of Object.entries(value)) add([[...path, name], ...partsOf(part, [...path, name])]);
  }
  return [...parts.values()];
}

function spoilPart(answer: unknown, path: string[], wrong: (typeof WRONGS)[number]): Spoiled {
  const copy: unknown = structuredClone(answer);
  let owners = [copy];
  for (const name of path.slice(0, -1)) {
    owners = owners.flatMap((owner) => (name === '[]' ? (Array.isArray(owner) ? owner : []) : memberOf(owner, name)));
  }
  const last = path.at(-1) ?? '';
  for (const owner of owners) {
    if (typeof owner !== 'object' || owner === null) continue;
    // Of a list's own elements the first is spoiled.
    const name = last === '[]' ? '0' : last;
    if (!(name in owner)) continue;
    if (wrong === 'missing' && !Array.isArray(owner)) Reflect.deleteProperty(owner, name);
    else Reflect.set(owner, name, wrong === 'something else' ? anotherTypeThan(Reflect.get(owner, name)) : null);
  }
  return { fault: `${path.join('.').replaceAll('.[]', '[]')} is ${wrong}`, answer: copy };
}

const memberOf = (owner: unknown, name: string): unknown[] =>
  typeof owner === 'object' && owner !== null && name in owner ? [Reflect.get(owner, name)] : [];

/** A record where a text or a number belongs can't be drawn, and has none of their functions. */
const anotherTypeThan = (value: unknown) =>
  typeof value === 'object' && value !== null ? 'something else' : { something: 'else' };
