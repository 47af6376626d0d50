import { onUtterance, speak } from '@/platform/speech';
import type { UtteranceOptions } from '@/platform/speech';

/** An engine that Android has shut down takes each text and says nothing, nor tells of it. */
export const ENGINE_SILENT = 'The speech engine is silent';
const PATIENCE_MS = 5_000;
/** With an engine that has been silent for so long already. */
const LITTLE_PATIENCE_MS = 1_000;

let utteranceCount = 0;
/** Ends the wait for the events of the latest utterance. */
let releaseCurrent: (() => void) | null = null;
/** Since when the engine has owed an answer. */
let silentSince: number | null = null;

/** Speaks one text and reports only its failure. A later call takes over: the earlier one reports nothing more. */
export function speakText(
  text: string,
  { onError, ...options }: UtteranceOptions & { onError?: (error: Error) => void },
): void {
  releaseCurrent?.();
  utteranceCount += 1;
  const id = `noka-pronunciation-${utteranceCount}`;

  silentSince ??= Date.now();
  const patience = Math.max(LITTLE_PATIENCE_MS, silentSince + PATIENCE_MS - Date.now());
  const limit = setTimeout(() => fail(new Error(ENGINE_SILENT)), patience);
  const hear = () => {
    silentSince = null;
    clearTimeout(limit);
  };

  const stopListening = onUtterance((utteranceId, event) => {
    if (utteranceId !== id) return;
    hear();
    if (event === 'error') fail(new Error('Android speech engine rejected the utterance'));
    else if (event !== 'started') release();
  });
  function release() {
    clearTimeout(limit);
    stopListening();
    if (releaseCurrent === release) releaseCurrent = null;
  }
  function fail(error: Error) {
    if (releaseCurrent !== release) return;
    release();
    onError?.(error);
  }

  releaseCurrent = release;
  speak(id, text, options).catch((error: Error) => {
    hear();
    fail(error);
  });
}
