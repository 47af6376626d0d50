const GENERIC_WEIGHT = /\bfont-(thin|extralight|light|normal|medium|semibold|bold|extrabold|black|italic)\b/g;
const FAMILY_CLASS = /\bfont-(?:vazir|inter)-(?:thin|light|regular|medium|bold|italic)\b/g;

/** Each face is a family of its own. Android has no other of it, and would draw one that is asked for in its own font. */
const FAMILY_CLASSES = {
  thin: ['font-vazir-thin', 'font-inter-regular'],
  extralight: ['font-vazir-light', 'font-inter-regular'],
  light: ['font-vazir-light', 'font-inter-regular'],
  normal: ['font-vazir-regular', 'font-inter-regular'],
  medium: ['font-vazir-medium', 'font-inter-medium'],
  semibold: ['font-vazir-bold', 'font-inter-bold'],
  bold: ['font-vazir-bold', 'font-inter-bold'],
  extrabold: ['font-vazir-bold', 'font-inter-bold'],
  black: ['font-vazir-bold', 'font-inter-bold'],
  italic: ['font-vazir-regular', 'font-inter-italic'],
} as const;

const resolved = { persian: new Map<string, string>(), other: new Map<string, string>() };

/** Puts the family class of the text's language in place of the weight and family classes that the caller gave. */
export function resolveFontClassName(className: string | undefined, language: string): string {
  const given = className ?? '';
  // Each text asks whenever it is drawn, and always with one of a few lists.
  const known = language === 'fa' ? resolved.persian : resolved.other;
  const answer = known.get(given) ?? resolve(given, language);
  known.set(given, answer);
  return answer;
}

function resolve(given: string, language: string): string {
  const weight = ([...given.matchAll(GENERIC_WEIGHT)].at(-1)?.[1] ?? 'normal') as keyof typeof FAMILY_CLASSES;
  const [persian, latin] = FAMILY_CLASSES[weight];
  const rest = given.replace(FAMILY_CLASS, ' ').replace(GENERIC_WEIGHT, ' ').trim().replace(/\s+/g, ' ');
  return `${language === 'fa' ? persian : latin} ${rest}`.trim();
}
