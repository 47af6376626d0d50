import { memberOf } from './memberOf';
import { SeriesFormat } from './seriesFormat';

/** The format of a series under either spelling; whatever is no known format counts as a TV show. */
export function normalizeFormatTypeFromRecord(record: { formatType?: unknown; format_type?: unknown }): SeriesFormat {
  const format = record.formatType ?? record.format_type;
  if (format === 'youtube_playlist') return SeriesFormat.playlist;
  return memberOf(SeriesFormat, format) ?? SeriesFormat.tv_show;
}
