import { onUtteranceEnd, speak } from '@/platform/speech';
import type { UtteranceOptions } from '@/platform/speech';

let utteranceCount = 0;
/** Ends the wait for the events of the latest utterance. */
let releaseCurrent: (() => void) | null = null;

/** Speaks one text and reports only its failure. A later call takes over: the earlier one reports nothing more. */
export function speakText(
  text: string,
  { onError, ...options }: UtteranceOptions & { onError?: (error: Error) => void },
): void {
  releaseCurrent?.();
  utteranceCount += 1;
  const id = `noka-pronunciation-${utteranceCount}`;

  const stopListening = onUtteranceEnd((utteranceId, end) => {
    if (utteranceId !== id) return;
    if (end === 'error') fail(new Error('Android speech engine rejected the utterance'));
    else release();
  });
  function release() {
    stopListening();
    if (releaseCurrent === release) releaseCurrent = null;
  }
  function fail(error: Error) {
    if (releaseCurrent !== release) return;
    release();
    onError?.(error);
  }

  releaseCurrent = release;
  speak(id, text, options).catch(fail);
}
