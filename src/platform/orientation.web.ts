/** In a browser a film fills the screen when the page does. Each rejects where that is refused. */
export async function lockLandscape(): Promise<void> {
  await document.documentElement.requestFullscreen();
  const orientation: ScreenOrientation & { lock?: (orientation: string) => Promise<void> } = screen.orientation;
  await orientation.lock?.('landscape');
}

export const lockPortrait = async (): Promise<void> => undefined;

export async function unlockOrientation(): Promise<void> {
  if (document.fullscreenElement) await document.exitFullscreen();
}

/** Tells when the learner leaves by the browser's own ways, such as Escape. */
export function onLandscapeLeft(listener: () => void): () => void {
  const tell = () => {
    if (!document.fullscreenElement) listener();
  };
  document.addEventListener('fullscreenchange', tell);
  return () => document.removeEventListener('fullscreenchange', tell);
}
