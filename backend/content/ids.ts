import { createHash } from 'node:crypto';

/** The film from which the app's onboarding clip is cut; the app knows its id. */
const KNOWN_IDS: Record<string, string> = {
  'a-cake-for-number-nine': '1ddd8301-9155-42d6-94cb-abf2abe8bb78',
};

/** The same UUID for the same readable name, on every machine and after every reset. */
export function uuidFor(name: string): string {
  const known = KNOWN_IDS[name];
  if (known) return known;
  const hex = createHash('sha256').update(`noka:${name}`).digest('hex');
  return [hex.slice(0, 8), hex.slice(8, 12), `5${hex.slice(13, 16)}`, `8${hex.slice(17, 20)}`, hex.slice(20, 32)].join(
    '-',
  );
}
