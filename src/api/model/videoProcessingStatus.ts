// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const VideoProcessingStatus = {
  pending: 'pending',
  queued: 'queued',
  processing: 'processing',
  ready: 'ready',
  failed: 'failed',
  canceled: 'canceled',
} as const;
export type VideoProcessingStatus = (typeof VideoProcessingStatus)[keyof typeof VideoProcessingStatus];
