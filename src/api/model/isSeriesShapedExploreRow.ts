import type { ExploreRow } from '../shapes/catalog';

/** The explore listing mixes videos and series: a series has its title by language and no content type. */
export const isSeriesShapedExploreRow = ({ title, contentType }: ExploreRow): boolean =>
  typeof title === 'object' && title !== null && !contentType;
