import { readReply } from '@/api/readReply';
import type { AiExplainRequest, AiExplainResult } from '@/api/shapes/ai';
import { APP_CHANNEL } from '@/core/buildSettings';
import { getCachedGuestId } from '@/core/guestId';
import { getApiBaseUrl } from '@/core/http/apiRoute';
import { parseAnswer } from '@/core/http/exchange';
import { useAuthStore } from '@/core/session/authStore';
import { parsePartialExplain, type AiExplainPartial } from '../model/explanation';
import { createSseParser } from '../model/sseParser';

/** From the request to the last word. */
const TIMEOUT_MS = 30_000;

let isAvailable = true;

/** A backend that once answered 404 has no streamed explanations; it is not asked again until the app restarts. */
export const isExplainStreamAvailable = () => isAvailable;

interface StreamOptions {
  signal: AbortSignal;
  /** Told after each piece of the answer. */
  onPartial: (partial: AiExplainPartial) => void;
}

/**
 * Asks for an explanation that is sent as it is written. It goes past the shared request function: a failure here
 * neither moves to the other address nor signs anybody out, the caller repeats it as a plain request.
 */
export async function streamExplain(
  request: AiExplainRequest,
  { signal, onPartial }: StreamOptions,
): Promise<AiExplainResult> {
  const exchange = new AbortController();
  const stop = () => exchange.abort();
  if (signal.aborted) stop();
  signal.addEventListener('abort', stop);
  const timer = setTimeout(stop, TIMEOUT_MS);
  try {
    const response = await fetch(`${getApiBaseUrl()}/api/v1/ai/explain/stream`, {
      method: 'POST',
      headers: headers(),
      body: JSON.stringify(request),
      credentials: 'omit',
      signal: exchange.signal,
    });
    return await readAnswer(response, onPartial);
  } finally {
    clearTimeout(timer);
    signal.removeEventListener('abort', stop);
    stop(); // lets go of an answer that was not read to its end
  }
}

function headers(): Record<string, string> {
  const guestId = getCachedGuestId();
  const { accessToken } = useAuthStore.getState();
  return {
    'Content-Type': 'application/json',
    Accept: 'text/event-stream, application/json',
    'X-App-Channel': APP_CHANNEL,
    ...(guestId && { 'X-Guest-Id': guestId }),
    ...(accessToken && { Authorization: `Bearer ${accessToken}` }),
  };
}

async function readAnswer(response: Response, onPartial: StreamOptions['onPartial']): Promise<AiExplainResult> {
  if (!response.ok) {
    if (response.status === 404 && parseAnswer(await response.text())) isAvailable = false;
    throw new Error(`explain stream answered ${response.status}`);
  }
  if (!response.headers.get('content-type')?.includes('text/event-stream')) {
    return complete(await response.json());
  }
  const reader = response.body?.getReader();
  if (!reader) throw new Error('explain stream: response has no readable body');

  const decoder = new TextDecoder();
  const eventsIn = createSseParser();
  let text = '';
  for (let chunk = await reader.read(); !chunk.done; chunk = await reader.read()) {
    for (const { event, data } of eventsIn(decoder.decode(chunk.value, { stream: true }))) {
      if (event === 'delta') {
        text += JSON.parse(data).text ?? '';
        onPartial(parsePartialExplain(text));
      } else if (event === 'done') {
        return complete(JSON.parse(data));
      } else if (event === 'error') {
        throw new Error(`explain stream failed upstream: ${data}`);
      }
    }
  }
  throw new Error('explain stream ended before its final answer');
}

const complete = (reply: unknown): AiExplainResult => readReply('POST /api/v1/ai/explain/stream', reply).data;
