/*
 * Hands clipboard checks, reads and writes to expo-clipboard; a write waits for the library but
 * drops its result.
 */
import * as Clipboard from 'expo-clipboard';

export const clipboardHasText = (): Promise<boolean> => Clipboard.hasStringAsync();
export const readClipboard = (): Promise<string> => Clipboard.getStringAsync();
export const writeClipboard = async (text: string): Promise<void> => void (await Clipboard.setStringAsync(text));
