/*
 * Finds a translation for a picked text, first in the device's dictionaries and then from the
 * backend's AI. A single word goes through the local lookup unless the caller forces the AI; a
 * sentence goes straight to the request. Both ways end in the same result shape, with `source`
 * telling which one answered.
 */
import { sendRequest } from '@/api/sendRequest';
import type { AiTranslateRequest } from '@/api/shapes/ai';
import { logger } from '@/core/logger';
import { lookupWordDetails } from '@/dictionary/data/lookupWord';
import { useAppStore } from '@/shell/preferences/appStore';
import type { HybridTranslationResult } from '../model/hybridTranslation';

const SCOPE = 'useHybridTranslation';

interface HybridTranslationRequest {
  text: string;
  /** More than one word: the dictionaries are not asked. */
  isSentence: boolean;
  /**
   * Skips the dictionaries even for a single word.
   */
  forceAi?: boolean;
  /** The line that the text came from, for the AI. */
  contextSentence?: string;
}

/** Translates a word offline where that is possible, everything else with the AI. Rejects when neither can. */
export async function translate(request: HybridTranslationRequest): Promise<HybridTranslationResult> {
  const { isSentence, forceAi = false, contextSentence } = request;
  const text = request.text.trim();
  // Stands before the try, so blank text rejects without a warning in the log.
  if (!text) throw new Error('Text is required for translation.');
  try {
    // Only null leads on to the AI. An error thrown by the lookup ends in the catch below, and no
    // request is sent.
    const local = isSentence || forceAi ? null : await lookUpLocally(text);
    if (local) return local;
    const { translation, explanation } = await translateAiRequest({ text, contextSentence });
    return { translation, explanation, source: 'ai' };
  } catch (error) {
    logger.warn(SCOPE, 'translate failed', error, { text, isSentence, forceAi });
    throw error;
  }
}

async function lookUpLocally(text: string): Promise<HybridTranslationResult | null> {
  // Read at each call, so a dictionary switched on or off counts from the next lookup. With both
  // off this is a miss, and the AI is asked.
  const { enableEnEnDict, enableEnFaDict } = useAppStore.getState();
  const willLookUp = enableEnEnDict || enableEnFaDict;
  const asked = `"${text}", en-en ${enableEnEnDict}, en-fa ${enableEnFaDict}`;
  logger.debug(SCOPE, `local lookup: ${asked}, ${willLookUp ? 'will' : 'will not'} look`);
  const details = willLookUp ? await lookupWordDetails(text) : null;
  if (!details) {
    logger.debug(SCOPE, `local lookup miss: ${asked}`);
    return null;
  }
  const { definition, faTranslation, pos, phonetic, example, enEn, enFa } = details;
  // The Persian translation goes before the definition; an entry with neither gives back the word
  // itself. One enabled dictionary is enough for the lookup, so the entries of a disabled one are
  // left out below, while `details` passes on everything found.
  return {
    translation: faTranslation ?? definition ?? text,
    explanation: definition ?? undefined,
    partOfSpeech: pos,
    phonetic,
    example,
    source: 'local',
    enEn: enableEnEnDict ? enEn : undefined,
    enFa: enableEnFaDict ? enFa : undefined,
    details,
  };
}

const translateAiRequest = (data: AiTranslateRequest) => sendRequest('POST /api/v1/ai/translate', { data });
