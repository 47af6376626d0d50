/** The only route parameters that analytics hears of. */
const ALLOWED = [
  'conceptKey',
  'exampleId',
  'focusVideoId',
  'id',
  'kind',
  'level',
  'phraseCount',
  'pos',
  'sceneId',
  'sceneNumber',
  'sceneTotal',
  'seriesId',
  'source',
  'tappedCount',
  'videoId',
  'word',
];

/** Always in the same order, so that equal parameters give equal texts. */
export function screenParameters(parameters: Record<string, unknown>): Record<string, string> {
  const kept: Record<string, string> = {};
  for (const name of ALLOWED) {
    const given = parameters[name];
    const value: unknown = Array.isArray(given) ? given[0] : given;
    if (typeof value === 'string' && value) kept[name] = value;
  }
  return kept;
}
