import { SeriesFormat } from '@/api/model/seriesFormat';

/** The order of the formats wherever one is picked. */
export const SERIES_FORMAT_ORDER = [SeriesFormat.tv_show, SeriesFormat.playlist, SeriesFormat.course] as const;

export const seriesFormatExploreLabelKey = (format: SeriesFormat) => `explore.formats.${format}` as const;
export const seriesFormatDetailsLabelKey = (format: SeriesFormat) => `details.series.formats.${format}` as const;
