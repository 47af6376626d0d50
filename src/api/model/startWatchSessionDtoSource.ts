// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const StartWatchSessionDtoSource = {
  home: 'home',
  library: 'library',
  series: 'series',
  search: 'search',
  continue_watching: 'continue_watching',
  academy: 'academy',
  other: 'other',
} as const;
export type StartWatchSessionDtoSource = (typeof StartWatchSessionDtoSource)[keyof typeof StartWatchSessionDtoSource];
