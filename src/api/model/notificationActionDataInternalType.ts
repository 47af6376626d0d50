// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const NotificationActionDataInternalType = {
  internal: 'internal',
} as const;
export type NotificationActionDataInternalType =
  (typeof NotificationActionDataInternalType)[keyof typeof NotificationActionDataInternalType];
