import type { FilePart } from '../filePart';

export type { FilePart };

/** A file that holds its own address, so that a test can tell which one was sent. */
export const openFilePart = async ({ uri, name, type }: FilePart): Promise<Blob> => new File([uri], name, { type });
