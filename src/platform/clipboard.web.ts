import { setStringAsync } from 'expo-clipboard';

/** Reading would make the browser ask for leave. What the app looks for comes only with an installation on a phone. */
export const clipboardHasText = async (): Promise<boolean> => false;
export const readClipboard = async (): Promise<string> => '';
export const writeClipboard = async (text: string): Promise<void> => void (await setStringAsync(text));
