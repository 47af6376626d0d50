import { useAiScholarSheetStore } from '@/subtitles/data/aiScholarSheetStore';

/** Opens the explanation of a phrase; the sentence is all the context there is. */
export function openAiScholarForSentence(phrase: string, sentence: string): void {
  const selectedPhrase = phrase.trim();
  const line = sentence.trim() || selectedPhrase;
  useAiScholarSheetStore.getState().setRequest({ selectedPhrase, context: { currentLine: line }, cueText: line });
}
