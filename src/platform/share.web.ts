/** Not every browser has a share sheet: then this fails. */
export async function shareText(message: string): Promise<boolean> {
  try {
    await navigator.share({ text: message });
    return true;
  } catch (error) {
    if (error instanceof DOMException && error.name === 'AbortError') return false; // closed without sharing
    throw error;
  }
}
