import { formatDurationMmSs } from '@/core/text/clocks';

/** A place in a film, "00:59" or "62:05"; the beginning while it is not known. */
export const formatClock = (ms: number): string => formatDurationMmSs(ms < Infinity ? ms / 1000 : 0);
