/*
 * Answers each read with the same recording, whatever the address, and notes deletions without
 * touching a file.
 */
import type { SoundFile } from '../soundFile';

export type { SoundFile };

/** What every recording holds. */
export const soundFile: SoundFile = { base64: 'AAAA', format: 'm4a' };

/**
 * A copy, so that a caller's changes don't reach `soundFile`.
 */
export const readSoundFile = async (_uri: string): Promise<SoundFile> => ({ ...soundFile });

export const deletedSoundFiles: string[] = [];
export const deleteSoundFile = (uri: string): void => void deletedSoundFiles.push(uri);
