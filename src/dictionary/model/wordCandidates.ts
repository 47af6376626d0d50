/**
 * The headwords that a word of a subtitle line may stand under, the word itself first: "stopped" gives
 * "stopped", "stopp", "stoppe", "stop". Phrases are looked up only as written.
 */
export function toWordCandidates(word: string): string[] {
  const candidates = [word];
  if (word.includes(' ')) return candidates;
  for (const candidate of baseForms(word))
    if (candidate.length >= 2 && !candidates.includes(candidate)) candidates.push(candidate);
  return candidates;
}

function baseForms(word: string): string[] {
  const { length } = word;
  // "the boys' room", or a word in quotation marks.
  const bare = word.replace(/^'|'$/g, '');
  if (bare !== word) return [bare, ...baseForms(bare)];
  if (word.endsWith('ies') && length > 4) return [`${word.slice(0, -3)}y`];
  if (word.endsWith('es') && length > 3) return [word.slice(0, -1), word.slice(0, -2)];
  // The owner of something is looked up too: "grandmother's".
  if (word.endsWith("'s") && length > 3) return [word.slice(0, -1), word.slice(0, -2)];
  if (word.endsWith('s') && !word.endsWith('ss') && length > 3) return [word.slice(0, -1)];
  if (word.endsWith('ied') && length > 4) return [`${word.slice(0, -3)}y`];
  if (word.endsWith('ed') && length > 3) return stemForms(word.slice(0, -2));
  if (word.endsWith('ing') && length > 4) return stemForms(word.slice(0, -3));
  return [];
}

function stemForms(stem: string): string[] {
  const endsDoubled = stem.length >= 3 && stem.at(-1) === stem.at(-2);
  return [stem, `${stem}e`, ...(endsDoubled ? [stem.slice(0, -1)] : [])];
}
