import { findWordForms, type WordForm } from './wordForms';
import type { EnglishSense, WordListEntry } from './wordList';
import type { Sense, WordNetEntry } from './wordNet';

/** What explains a word in one part of speech. */
export interface Explanation {
  pos: string;
  /** "past form of “find”", where the word is a form of another, whose meaning then follows. */
  form?: string;
  meaning: string;
  /** Sentences for all meanings, also those that `meaning` leaves out, each with the one it shows. */
  examples: { sentence: string; meaning: string }[];
}

type Explain = (headword: string, pos: string) => Explanation | null;

const MAX_SENSES = 3;

/**
 * Explains words by the app's own senses where there are any, since WordNet lacks the little words and begins many others
 * with a rare meaning; else as a form of another word, where the word list says so; else by WordNet.
 */
export function createExplain(
  wordNet: Iterable<WordNetEntry>,
  wordList: WordListEntry[],
  ownSenses: EnglishSense[],
): Explain {
  const keyOf = (headword: string, pos: string) => `${headword}\t${pos}`;
  const own = new Map<string, EnglishSense[]>();
  for (const sense of ownSenses) {
    const key = keyOf(sense.headword, sense.pos);
    own.set(key, [...(own.get(key) ?? []), sense]);
  }
  const found = new Map([...wordNet].map(({ headword, pos, senses }) => [keyOf(headword, pos), senses]));
  const forms = findWordForms(wordList);

  const explain = (headword: string, pos: string, derived: string[] = []): Explanation | null => {
    const written = own.get(keyOf(headword, pos)) ?? [];
    const senses = found.get(keyOf(headword, pos)) ?? [];
    const formsByPart = forms.get(headword);
    const form = formsByPart?.get(pos) ?? (senses.length === 0 ? [...(formsByPart?.values() ?? [])].at(-1) : undefined);
    if (written.length === 0 && form && !derived.includes(headword)) {
      return explainForm(form, pos, [...derived, headword]);
    }
    if (written.length === 0 && senses.length === 0) return null;
    return {
      pos,
      meaning: toLines(written.length > 0 ? written.map((sense) => sense.definition) : pickDefinitions(senses)),
      examples: [
        ...written.flatMap((sense) => (sense.example ? [{ sentence: sense.example, meaning: sense.definition }] : [])),
        ...senses.flatMap((sense) =>
          sense.examples.map((sentence) => ({ sentence, meaning: readable(sense.definition) })),
        ),
      ],
    };
  };

  const explainForm = (form: WordForm, pos: string, derived: string[]): Explanation | null => {
    // "Could" is the past of the little word "can", not of the verb that puts food into tins.
    const isLittle = /^(auxiliary|pronoun|determiner)$/.test(pos);
    const base = (isLittle && explain(form.base, pos, derived)) || explain(form.base, form.part ?? pos, derived);
    const name = `${form.name} “${form.base}”`;
    if (base) return { ...base, form: name };
    return form.explainsItself ? { pos, form: name, meaning: '', examples: [] } : null;
  };

  return explain;
}

/** The first senses, as long as they are not much rarer than the commonest. */
function pickDefinitions(senses: Sense[]): string[] {
  const commonest = senses[0]?.uses ?? 0;
  return senses
    .filter((sense, index) => index === 0 || (sense.uses > 0 && sense.uses >= commonest / 8))
    .slice(0, MAX_SENSES)
    .map((sense) => readable(sense.definition));
}

const toLines = (definitions: string[]): string =>
  definitions.length > 1 ? definitions.map((text, index) => `${index + 1}. ${text}`).join('\n') : definitions.join();

/** WordNet opens quotations with a backquote. */
const readable = (definition: string) => definition.replaceAll('`', "'");
