// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const NotificationActionDataExternalType = {
  external: 'external',
} as const;
export type NotificationActionDataExternalType =
  (typeof NotificationActionDataExternalType)[keyof typeof NotificationActionDataExternalType];
