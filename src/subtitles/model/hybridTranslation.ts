import type { EnEnEntry, EnFaEntry, WordDetails } from '@/dictionary/model/wordDetails';
import type { SubtitleEntity } from './subtitleEntity';

/** A translation from the dictionaries on the device or, where they have none, from the AI. */
export interface HybridTranslationResult {
  translation: string;
  explanation?: string;
  partOfSpeech?: string | null;
  phonetic?: string | null;
  example?: string | null;
  source: 'local' | 'ai';
  /** Missing while the learner has that dictionary switched off. */
  enEn?: EnEnEntry;
  enFa?: EnFaEntry;
  /** The whole entry, whatever is switched off. */
  details?: WordDetails;
}

/** The looked-up word with what a translation adds; what that does not know stays as it was. */
export function patchFromHybridTranslation(entity: SubtitleEntity, result: HybridTranslationResult): SubtitleEntity {
  const { enEn, enFa, details } = result;
  return {
    ...entity,
    dictionaryLookupPending: false,
    translationFa: enFa?.faTranslation ?? (result.translation || entity.translationFa),
    enFaTranslation: enFa?.faTranslation ?? entity.enFaTranslation,
    enEnDefinition: enEn?.enDefinition ?? entity.enEnDefinition,
    enEnExample: enEn?.example ?? entity.enEnExample,
    word: details?.word ?? entity.word,
    pos: details?.pos ?? entity.pos,
    phonetic: details?.phonetic ?? entity.phonetic,
    definition: details?.definition ?? entity.definition,
    example: details?.example ?? entity.example,
    faTranslation: details?.faTranslation ?? entity.faTranslation ?? entity.translationFa ?? null,
    aiExplanation: result.explanation ?? entity.aiExplanation,
    explanation: result.explanation ?? entity.explanation,
    partOfSpeech: result.partOfSpeech ?? details?.pos ?? entity.partOfSpeech,
    translationSource: result.source,
  };
}
