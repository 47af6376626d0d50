/*
 * Answers the AI routes from the backend's own content: explanations, translations, practice
 * prompts, checks of answers and transcriptions. Explaining, whole or streamed, and translating go
 * through explainPhrase, which refuses a text with nothing to explain. Explanations, checks and
 * transcriptions have daily quotas that are looked at before the work. Explanations are counted
 * once the phrase has proved explainable, the other two before their work starts, and translations
 * not at all.
 */
import type { Database } from 'better-sqlite3';
import { setTimeout as wait } from 'node:timers/promises';
import { z } from 'zod';
import type { AiExplainRequest, AiExplainResult } from '@/api/shapes/ai';
import { checkAnswer, promptFor } from '../content/activeWords';
import { explain } from '../content/explanations';
import { EventStream, type Family, type Learner, Refusal, route } from '../contract';
import { listen } from '../learning/listen';
import { AiQuota, aiUseTable } from '../learning/aiQuota';
import { MissionAttempts } from '../learning/missionAttempts';

/**
 * An answer of 400 characters goes out in 25 pieces and takes about 375 ms at 15 ms a piece.
 */
const PIECE_LENGTH = 16;
const PIECE_DELAY_MS = 15;
const LARGEST_RECORDING_BYTES = 10_000_000;
/** Recordings of speech have about this many bytes a second, whatever their container. */
const BYTES_A_SECOND = { wav: 32_000, other: 12_000 };
const WORDS_A_SECOND = 2.5;

const line = z.string().max(2_000);
const explainBody = z.object({
  selectedPhrase: z.string().trim().min(1).max(500),
  context: z.object({ currentLine: line, previousLine: line.optional(), nextLine: line.optional() }),
});
const activeWord = { word: z.string().trim().min(1).max(60), meaning_fa: z.string().max(190).optional() };

export const ai: Family = {
  tables: aiUseTable,
  routes: [
    route({
      method: 'POST',
      path: '/api/v1/ai/explain',
      access: 'guest',
      body: explainBody,
      handler({ body, learner, guestId, db, now }) {
        const quota = explanationsLeft(db, learner, guestId, now);
        const data = explainPhrase(body);
        // Counted after the explanation, so that a phrase which is refused costs nothing.
        quota.count();
        return { data };
      },
    }),

    route({
      method: 'POST',
      path: '/api/v1/ai/explain/stream',
      access: 'guest',
      body: explainBody,
      // explanationsLeft runs here, before the generator starts, so a used-up quota is refused as
      // a plain answer and not inside the stream.
      handler: ({ body, learner, guestId, db, now }) =>
        new EventStream(writeExplanation(body, explanationsLeft(db, learner, guestId, now))),
    }),

    route({
      method: 'GET',
      path: '/api/v1/ai/usage',
      access: 'learner',
      handler({ learner, db, now }) {
        const { used, limit } = new AiQuota(db, learner, 'explain', now);
        return { data: { used, limit } };
      },
    }),

    route({
      method: 'POST',
      path: '/api/v1/ai/translate',
      access: 'guest',
      body: z.object({ text: z.string().trim().min(1).max(2_000), contextSentence: line.optional() }),
      handler({ body: { text, contextSentence } }) {
        // Without a sentence around it, the text serves as its own line.
        const { translation, explanation_en } = explainPhrase({
          selectedPhrase: text,
          context: { currentLine: contextSentence ?? text },
        });
        return { translation, explanation: explanation_en };
      },
    }),

    route({
      method: 'POST',
      path: '/api/v1/ai/active-words/prompts',
      access: 'learner',
      body: z.object({
        words: z
          .array(z.object({ ...activeWord, context_en: z.string().max(290).optional() }))
          .min(1)
          .max(6),
        variant: z.number().int().min(0),
      }),
      handler: ({ body: { words, variant } }) => ({
        data: { items: words.map((word) => promptFor(word, variant)) },
      }),
    }),

    route({
      method: 'POST',
      path: '/api/v1/ai/active-words/check',
      access: 'learner',
      body: z.object({
        ...activeWord,
        task: z.enum(['sentence', 'speak']),
        prompt: z.string().max(390).optional(),
        answer: z.string().max(500),
        input: z.enum(['text', 'voice']),
        extra_words: z.array(z.string()).max(3).optional(),
      }),
      handler({ body, learner, db, now }) {
        const quota = new AiQuota(db, learner, 'check', now);
        // Checks answer 429 when the day is used up; explanations and transcriptions answer 403.
        if (quota.isUsedUp) throw new Refusal(429, 'QUOTA_EXCEEDED', 'All checks of today are used');
        quota.count();
        return { data: checkAnswer(body) };
      },
    }),

    route({
      method: 'POST',
      path: '/api/v1/ai/speech/transcribe',
      access: 'learner',
      maxBytes: LARGEST_RECORDING_BYTES,
      body: z.object({ audio_base64: z.base64(), format: z.string().max(10), hint_words: z.array(z.string()) }),
      /**
       * WAV recordings are listened to, where a recogniser is installed. Otherwise a mission gets the line that was to be
       * repeated, as far as the recording is long enough for it, and others nothing: the app keeps what the device heard.
       */
      async handler({ body, learner, db, now }) {
        const quota = new AiQuota(db, learner, 'transcribe', now);
        if (quota.isUsedUp) throw new Refusal(403, 'QUOTA_EXCEEDED', 'All transcriptions of today are used');
        // Counted before the wait for the recogniser, so that requests sent meanwhile find this
        // one in the count.
        quota.count();
        const heard = body.format === 'wav' ? await listen(Buffer.from(body.audio_base64, 'base64')) : null;
        // Null alone leads on to the estimate; a text that was heard is returned even if it is
        // empty.
        if (heard !== null) return { data: { text: heard } };
        const bytes = Buffer.byteLength(body.audio_base64, 'base64');
        const seconds = bytes / (body.format === 'wav' ? BYTES_A_SECOND.wav : BYTES_A_SECOND.other);
        const target = new MissionAttempts(db, learner.id).lineToRepeat()?.split(' ') ?? [];
        // A WAV of 64,000 bytes counts as 2 seconds and gives the first 5 words of the line; one
        // of 40,000 bytes counts as 1.25 seconds and gives 3, as 3.125 is rounded down. Without a
        // line to repeat the text is empty.
        return { data: { text: target.slice(0, Math.floor(seconds * WORDS_A_SECOND)).join(' ') } };
      },
    }),
  ],
};

/** The allowance for explanations; refuses who has none left. */
function explanationsLeft(db: Database, learner: Learner | null, guestId: string | null, now: Date): AiQuota {
  if (!learner && !guestId) {
    const errorCode = 'GUEST_NOT_ALLOWED';
    throw new Refusal(403, errorCode, 'Who is not signed in needs a guest id', { errorCode });
  }
  // A learner comes before a guest id when both are sent. The check above makes sure that one of
  // them is there, so the last fallback merely satisfies the types.
  const quota = new AiQuota(db, learner ?? { guestId: guestId ?? '' }, 'explain', now);
  if (quota.isUsedUp) {
    const errorCode = learner ? 'QUOTA_EXCEEDED' : 'GUEST_QUOTA_EXCEEDED';
    const { used, limit } = quota;
    throw new Refusal(403, errorCode, 'All explanations of today are used', { errorCode, used, limit });
  }
  return quota;
}

function explainPhrase({ selectedPhrase, context }: AiExplainRequest): AiExplainResult {
  const result = explain(selectedPhrase, context.currentLine);
  if (!result) throw new Refusal(422, 'NOTHING_TO_EXPLAIN', 'The text has no English word');
  return result;
}

/** The answer in pieces, as a model writes it. It counts from its beginning, so that several at once are no way around. */
async function* writeExplanation(request: AiExplainRequest, quota: AiQuota) {
  let result: AiExplainResult;
  try {
    result = explainPhrase(request);
    quota.count();
  } catch (error) {
    // The stream has been handed over by now, so a refusal goes out as an event. explainPhrase
    // refuses before the count, so the quota stays as it was.
    if (!(error instanceof Refusal)) throw error;
    yield { event: 'error', data: error.message };
    return;
  }
  const text = JSON.stringify(result);
  // A piece is a fragment of JSON and cannot be relied on to parse alone; the closing event
  // repeats the whole result.
  for (let start = 0; start < text.length; start += PIECE_LENGTH) {
    yield { event: 'delta', data: { text: text.slice(start, start + PIECE_LENGTH) } };
    await wait(PIECE_DELAY_MS);
  }
  yield { event: 'done', data: { data: result } };
}
