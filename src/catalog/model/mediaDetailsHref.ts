export type MediaKind = 'movie' | 'series';

/** The page of a title. Every single video is a "movie", episodes and songs too. */
export const mediaDetailsHref = (kind: MediaKind, id: string) => ({
  pathname: '/media/[kind]/[id]' as const,
  params: { kind, id },
});
