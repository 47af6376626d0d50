/** The genres that the app has a name for in each language. */
const NAMED_GENRES = [
  'action',
  'adventure',
  'animation',
  'biography',
  'comedy',
  'crime',
  'drama',
  'family',
  'sci_fi',
  'fantasy',
  'documentary',
  'history',
  'horror',
  'music',
  'pop',
  'rock',
  'hip_hop',
  'jazz',
  'classical',
  'country',
  'r_b',
  'electronic',
  'mystery',
  'romance',
  'sport',
  'thriller',
  'war',
  'western',
  'travel',
  'mixed',
  'sitcom',
] as const;

/** The name under which the texts know a genre, such as "sci_fi" for "Sci-Fi"; nothing where they do not. */
export function namedGenre(genre: string) {
  const slug = genre
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '_')
    .replace(/^_|_$/g, '');
  return NAMED_GENRES.find((name) => name === (slug || 'mixed'));
}
