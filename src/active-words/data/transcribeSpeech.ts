import { sendRequest } from '@/api/sendRequest';

interface Speech {
  audioBase64: string;
  format: string;
  /** Words that are likely to be said. */
  hintWords: readonly string[];
}

const TIMEOUT_MS = 30_000;

/** Has the backend write down what a recording says. It fails with 403 when the learner's allowance is used up. */
export async function transcribeSpeech({ audioBase64, format, hintWords }: Speech): Promise<string> {
  const request = { audio_base64: audioBase64, format, hint_words: hintWords };
  const { data } = await sendRequest('POST /api/v1/ai/speech/transcribe', { data: request }, { timeout: TIMEOUT_MS });
  if (data.text === undefined) throw new Error('The reply holds no text');
  return data.text;
}
