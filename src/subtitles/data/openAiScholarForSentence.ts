import { buildExplainContext } from '../model/explainContext';
import { useAiScholarSheetStore } from './aiScholarSheetStore';

/** Opens the explanation of a phrase. The sentence is all the context there is, unless it stands among `lines`. */
export function openAiScholarForSentence(phrase: string, sentence = '', lines: readonly string[] = []): void {
  const selectedPhrase = phrase.trim();
  const line = sentence.trim() || selectedPhrase;
  const cues = lines.map((text) => ({ text }));
  const place = cues.findIndex(({ text }) => text.trim() === line);
  const context = place < 0 ? { currentLine: line } : buildExplainContext(cues, place);
  useAiScholarSheetStore.getState().setRequest({ selectedPhrase, context, cueText: line });
}
