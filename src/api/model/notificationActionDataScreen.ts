// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const NotificationActionDataScreen = {
  home: 'home',
  library: 'library',
  academy: 'academy',
  media: 'media',
  explore: 'explore',
} as const;
export type NotificationActionDataScreen =
  (typeof NotificationActionDataScreen)[keyof typeof NotificationActionDataScreen];
