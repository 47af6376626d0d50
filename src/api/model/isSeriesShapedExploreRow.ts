import type { CatalogSeriesRow, ExploreRow } from '../shapes/catalog';

/** The explore listing mixes videos and series: a series has its title by language and no content type. */
export function isSeriesShapedExploreRow(row: ExploreRow | null | undefined): row is CatalogSeriesRow {
  if (typeof row !== 'object' || row === null || typeof row.id !== 'string') return false;
  return typeof row.title === 'object' && row.title !== null && !('contentType' in row && row.contentType);
}
