/*
 * In the browser there are no push messages to load: the promise resolves to null.
 */
import type { PushMessages } from './pushMessages';

export const loadPushMessages = async (): Promise<PushMessages | null> => null;
