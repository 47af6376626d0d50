/** The pieces of SQL about a headword column. Words are always bound, never written into a statement. */
export interface Condition {
  sql: string;
  params: string[];
}

/** Sorts the row of the earliest candidate first; the candidates are bound in their order. */
export function buildCandidatePriorityCase(column: string, candidates: string[]): string {
  const branches = candidates.map((_, index) => `WHEN ? THEN ${index}`).join(' ');
  return `CASE ${column} ${branches} ELSE ${candidates.length} END`;
}

/** One "?" for each value. */
export const placeholders = (values: unknown[]): string => values.map(() => '?').join(', ');

/** A text column that holds more than white space. */
export const hasText = (column: string): string => `${column} IS NOT NULL AND TRIM(${column}, ' \t\n\v\f\r') <> ''`;

const escapeLikePattern = (text: string): string => text.replace(/[\\%_]/g, '\\$&');

export const contains = (column: string, text: string): Condition => ({
  sql: `${column} LIKE ? ESCAPE '\\'`,
  params: [`%${escapeLikePattern(text)}%`],
});

/** Headwords that begin with `query`: a range, which the index answers, where the byte order is the order of letters. */
export function buildPrefixWhere(column: string, query: string): Condition {
  if (/^[ -~]+$/.test(query)) {
    return { sql: `${column} >= ? AND ${column} < ?`, params: [query, asciiPrefixUpperBound(query)] };
  }
  return { sql: `${column} LIKE ? ESCAPE '\\'`, params: [`${escapeLikePattern(query)}%`] };
}

const asciiPrefixUpperBound = (query: string) =>
  query.slice(0, -1) + String.fromCharCode(query.charCodeAt(query.length - 1) + 1);
