/**
 * Keeps the clipboard as one string in memory; an empty string counts as no text.
 */
export const clipboard = { text: '' };

export const clipboardHasText = async () => clipboard.text !== '';
export const readClipboard = async () => clipboard.text;
export const writeClipboard = async (text: string) => {
  clipboard.text = text;
};
