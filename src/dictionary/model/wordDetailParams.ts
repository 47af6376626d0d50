import { firstParam } from '@/core/routeParams';

/** What the word screen is told by whoever opens it; all but the word may be empty. */
export type WordDetailRouteParams = Record<'word' | 'definition' | 'translationFa' | 'example' | 'pos', string>;

type Extras = Partial<Record<Exclude<keyof WordDetailRouteParams, 'word'>, string | null>>;

export const wordDetailHref = (word: string, { definition, translationFa, example, pos }: Extras = {}) => ({
  pathname: '/word/[word]' as const,
  params: {
    word: word.trim(),
    definition: definition ?? '',
    translationFa: translationFa ?? '',
    example: example ?? '',
    pos: pos ?? '',
  } satisfies WordDetailRouteParams,
});

export const readParam = (value: string | string[] | undefined): string => (firstParam(value) ?? '').trim();
