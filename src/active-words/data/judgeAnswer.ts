import type { ActiveWordCheck, ActiveWordCheckRequest } from '@/api/shapes/ai';
import { HttpError } from '@/core/http/httpError';
import appI18n from '@/shell/i18n/appI18n';
import { textUsesWord } from '../model/wordMatching';
import { checkActiveWordAnswer } from './practiceRequests';

export interface ProduceFeedback extends ActiveWordCheck {
  answer: string;
  input: 'text' | 'voice';
  /** Nobody has read the answer: it was only searched for the word. */
  checkFailed: boolean;
  /** The learner's checks of the day are used up. */
  limit: boolean;
}

/** Has an answer checked. When that fails for whatever reason, it counts if it uses the word. */
export async function judgeAnswer(
  request: ActiveWordCheckRequest,
): Promise<{ feedback: ProduceFeedback; latencyMs: number | null }> {
  const { answer, input, word } = request;
  const since = Date.now();
  try {
    const check = await checkActiveWordAnswer(request);
    return {
      feedback: { ...check, answer, input, checkFailed: false, limit: false },
      latencyMs: Date.now() - since,
    };
  } catch (error) {
    const limit = error instanceof HttpError && error.response?.status === 429;
    const isUsed = textUsesWord(answer, word);
    return {
      feedback: {
        verdict: isUsed ? 'good' : 'retry',
        used_word: isUsed,
        corrected_en: null,
        natural_en: '',
        feedback_fa: explainFailure(limit, isUsed, word),
        notes: [],
        answer,
        input,
        checkFailed: true,
        limit,
      },
      latencyMs: null,
    };
  }
}

function explainFailure(limit: boolean, isUsed: boolean, word: string): string {
  if (limit) return appI18n.t('active_words.limit_reached');
  return isUsed ? appI18n.t('active_words.check_offline') : appI18n.t('active_words.check_offline_missing', { word });
}
