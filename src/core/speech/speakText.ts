import { onUtterance, speak } from '@/platform/speech';
import type { UtteranceEvent, UtteranceOptions } from '@/platform/speech';

/** An engine that Android has shut down takes each text and says nothing, nor tells of it. */
export const ENGINE_SILENT = 'The speech engine is silent';
const PATIENCE_MS = 5_000;
/** With an engine that has been silent for so long already. */
const LITTLE_PATIENCE_MS = 1_000;

interface Utterance {
  id: string;
  onError?: (error: Error) => void;
}

let utteranceCount = 0;
/** The latest one, until it has ended. */
let current: Utterance | null = null;
/** Since when the engine has owed an answer. */
let silentSince: number | null = null;
let limit: ReturnType<typeof setTimeout> | undefined;
let isListening = false;

/** Speaks one text and reports only its failure. A later call takes over: the earlier one reports nothing more. */
export function speakText(text: string, { onError, ...options }: UtteranceOptions & Pick<Utterance, 'onError'>): void {
  // For good: an engine that speaks only after the app has given up is slow, not silent.
  if (!isListening) onUtterance(hear);
  isListening = true;

  utteranceCount += 1;
  const id = `noka-pronunciation-${utteranceCount}`;
  current = { id, onError };
  waitForAnswer();
  speak(id, text, options).catch((error: Error) => hear(id, 'error', error));
}

function waitForAnswer(): void {
  silentSince ??= Date.now();
  clearTimeout(limit);
  limit = setTimeout(
    () => fail(new Error(ENGINE_SILENT)),
    Math.max(LITTLE_PATIENCE_MS, silentSince + PATIENCE_MS - Date.now()),
  );
}

function hear(
  id: string,
  event: UtteranceEvent,
  error = new Error('Android speech engine rejected the utterance'),
): void {
  const wasSilent = silentSince !== null;
  silentSince = null;
  if (id !== current?.id) {
    if (wasSilent && current) waitForAnswer();
    return;
  }
  clearTimeout(limit);
  if (event === 'error') fail(error);
  else if (event !== 'started') current = null;
}

function fail(error: Error): void {
  const failed = current;
  current = null;
  failed?.onError?.(error);
}
