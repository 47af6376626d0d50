import { sendRequest } from '@/api/sendRequest';
import type {
  ActiveWordCheck,
  ActiveWordCheckRequest,
  ActiveWordPrompt,
  ActiveWordPromptsRequest,
} from '@/api/shapes/ai';

const PROMPTS_TIMEOUT_MS = 45_000;
const CHECK_TIMEOUT_MS = 25_000;

const MOST_WORDS = 6;
const MOST_EXTRA_WORDS = 3;
const VERDICTS: ActiveWordCheck['verdict'][] = ['great', 'good', 'almost', 'retry'];
const LONGEST = { word: 60, meaning: 190, context: 290, prompt: 390, answer: 500 };

/** The text within its limit; without one the field is left out of the request. */
const clip = (text: string | undefined, longest: number) => text?.trim().slice(0, longest).trim() || undefined;

/** A small situation and a question for each of the first words. */
export async function fetchActiveWordPrompts(
  words: ActiveWordPromptsRequest['words'],
  variant: number,
): Promise<ActiveWordPrompt[]> {
  const data: ActiveWordPromptsRequest = {
    words: words.slice(0, MOST_WORDS).map(({ word, meaning_fa, context_en }) => ({
      word: word.trim().slice(0, LONGEST.word),
      meaning_fa: clip(meaning_fa, LONGEST.meaning),
      context_en: clip(context_en, LONGEST.context),
    })),
    variant,
  };
  const reply = await sendRequest('POST /api/v1/ai/active-words/prompts', { data }, { timeout: PROMPTS_TIMEOUT_MS });
  return reply.data.items;
}

/** What a teacher would say of an answer. It fails with 429 when the learner's checks of the day are used up. */
export async function checkActiveWordAnswer(request: ActiveWordCheckRequest): Promise<ActiveWordCheck> {
  const { word, meaning_fa, task, prompt, answer, input, extra_words = [] } = request;
  const data: ActiveWordCheckRequest = {
    word: word.trim().slice(0, LONGEST.word),
    meaning_fa: clip(meaning_fa, LONGEST.meaning),
    task,
    prompt: clip(prompt, LONGEST.prompt),
    answer: answer.trim().slice(0, LONGEST.answer),
    input,
    extra_words: extra_words.length > 0 ? extra_words.slice(0, MOST_EXTRA_WORDS) : undefined,
  };
  const reply = await sendRequest('POST /api/v1/ai/active-words/check', { data }, { timeout: CHECK_TIMEOUT_MS });
  const check = reply.data;
  if (!VERDICTS.includes(check.verdict)) throw new Error('A verdict of a later version');
  return { ...check, corrected_en: check.corrected_en || null };
}
