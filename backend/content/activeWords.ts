import type {
  ActiveWordCheck,
  ActiveWordCheckNote,
  ActiveWordCheckRequest,
  ActiveWordPrompt,
  ActiveWordPromptsRequest,
} from '@/api/shapes/ai';
import { lookUp } from './dictionary';
import { saysPhrase, wordsOf } from './phrases';

type Word = ActiveWordPromptsRequest['words'][number];

const QUESTIONS: Record<'verb' | 'noun' | 'adjective' | 'phrase', ((word: string) => string)[]> = {
  verb: [
    (word) => `Why do people sometimes ${word}?`,
    (word) => `When did you last see somebody ${word}?`,
    (word) => `What happens when you ${word} at the wrong moment?`,
  ],
  noun: [
    (word) => `What comes to your mind when you hear the word “${word}”?`,
    (word) => `Where did you last see or hear something about “${word}”?`,
    (word) => `What would you tell a child about the word “${word}”?`,
  ],
  adjective: [
    (word) => `Who do you know that you would call “${word}”?`,
    (word) => `What was the last thing that seemed “${word}” to you?`,
    (word) => `Which day of your week would you call “${word}”, and why?`,
  ],
  phrase: [
    (word) => `When would you say “${word}” to a friend?`,
    (word) => `What happened to you that “${word}” would describe?`,
    (word) => `Can you tell me a very short story with “${word}” in it?`,
  ],
};

const SITUATIONS: ((word: Word) => string)[] = [
  ({ meaning_fa, context_en }) =>
    context_en
      ? `در فیلم شنیدی: “${context_en}” حالا نوبت توست که آن را در زندگی خودت به کار ببری.`
      : `با دوستی در کافه نشسته‌ای و حرف به ${about(meaning_fa)} می‌رسد.`,
  ({ meaning_fa }) => `همکار تازه‌ات سرِ ناهار از تو سؤالی درباره‌ی ${about(meaning_fa)} می‌پرسد.`,
  ({ meaning_fa }) => `داری خاطره‌ای تعریف می‌کنی که به ${about(meaning_fa)} ربط دارد.`,
];

const about = (meaning: string | undefined) => (meaning ? `«${meaning}»` : 'همین کلمه');

export const promptFor = (word: Word, variant: number): ActiveWordPrompt => {
  const questions = QUESTIONS[kindOf(word.word)];
  return {
    word: word.word,
    situation_fa: SITUATIONS[variant % SITUATIONS.length]?.(word) ?? '',
    question_en: questions[variant % questions.length]?.(withObject(word.word)) ?? '',
  };
};

function kindOf(word: string): keyof typeof QUESTIONS {
  const kind = lookUp(word)?.kinds[0];
  if (kind === 'verb' || kind === 'noun' || kind === 'adjective') return kind;
  return word.includes(' ') ? 'phrase' : 'noun';
}

/** "Why do people run out of?" wants something to run out of. */
const withObject = (word: string) => (/ (of|for|to|with|after|into)$/.test(word) ? `${word} something` : word);

const FEEDBACK: Record<ActiveWordCheck['verdict'], string> = {
  great: 'عالی! جمله‌ات طبیعی و درست است.',
  good: 'خوب بود! فقط به نکته‌های کوچکش نگاه کن.',
  almost: 'نزدیک شدی. جمله را با این اصلاح‌ها یک بار دیگر بگو.',
  retry: 'این کلمه در جمله‌ات نبود. یک بار دیگر، این دفعه با خودِ کلمه.',
};
const TOO_SHORT = 'کلمه را به کار بردی، ولی یک جمله‌ی کامل بساز.';
const SHORTEST_SENTENCE = 3;

/** Judges an answer by whether it uses the word and by the commonest mistakes. */
export function checkAnswer(request: ActiveWordCheckRequest): ActiveWordCheck {
  const { word, answer, input, extra_words = [] } = request;
  const words = wordsOf(answer);
  const usedWord = saysPhrase(words, word);
  const missing = extra_words.filter((extra) => !saysPhrase(words, extra));
  const { text, notes, slips } = correct(answer, input === 'text');
  const isShort = words.length < SHORTEST_SENTENCE;

  let verdict: ActiveWordCheck['verdict'] = notes.length > 0 || missing.length > 0 ? 'good' : 'great';
  if (slips > 1 || isShort) verdict = 'almost';
  if (!usedWord) verdict = 'retry';
  const natural = contract(text);
  const hint = missing.length > 0 ? ` جای ${missing.map((extra) => `«${extra}»`).join(' و ')} هم خالی بود.` : '';
  return {
    verdict,
    used_word: usedWord,
    corrected_en: notes.length > 0 ? text : null,
    natural_en: natural === text ? '' : natural,
    feedback_fa: (usedWord && isShort ? TOO_SHORT : FEEDBACK[verdict]) + hint,
    notes,
  };
}

const AUXILIARIES =
  /^(am|is|are|was|were|has|had|do|does|did|don't|doesn't|didn't|can|could|will|would|should|must|may|might)$/;
/** "Let him go", "I saw her leave": the verb keeps its plain form after these too. */
const CAUSES = /^(let|make|made|see|saw|hear|heard|help)$/;
const THIRD_PERSON = /^(he|she|it)$/;
const VOWEL_SOUND = /^([aeio]|u(?!ni|se))(?!ne\b|nce\b|uro)/;
const SILENT_H = /^(hour|honest|honou?r|heir)/;

/** Mends what can be mended word by word; a slip is more than a matter of writing. */
function correct(answer: string, isWritten: boolean): { text: string; notes: ActiveWordCheckNote[]; slips: number } {
  const notes: ActiveWordCheckNote[] = [];
  let slips = 0;
  const parts = answer.trim().split(/\s+/);
  const change = (index: number, to: string, why_fa: string, isSlip = true) => {
    notes.push({ from: parts[index] ?? '', to, why_fa });
    parts[index] = to;
    if (isSlip) slips += 1;
  };

  for (const [index, part] of parts.entries()) {
    const word = part.toLowerCase().replace(/[^a-z']/g, '');
    const before = (parts[index - 1] ?? '').toLowerCase();
    const after = (parts[index + 1] ?? '').toLowerCase();
    const entry = lookUp(word);
    if (isWritten && /^i('|$)/.test(part))
      change(index, `I${part.slice(1)}`, 'I همیشه با حرف بزرگ نوشته می‌شود.', false);
    if (word === 'a' && (VOWEL_SOUND.test(after) || SILENT_H.test(after))) {
      change(index, part.replace(/a/, 'an'), 'پیش از صدای مصوت an می‌آید.');
    }
    if (word === 'an' && !VOWEL_SOUND.test(after) && !SILENT_H.test(after)) {
      change(index, part.replace(/an/, 'a'), 'پیش از صدای صامت a می‌آید.');
    }
    const helper = (parts[index - 2] ?? '').toLowerCase();
    if (
      (/^(didn't|did)$/.test(before) || (before === 'not' && helper === 'did')) &&
      entry?.formNote?.startsWith('گذشته') &&
      entry.base
    ) {
      change(index, part.replace(word, entry.base), `بعد از did شکل ساده‌ی فعل می‌آید.`);
    }
    const isPlainVerb = entry?.word === word && entry.kinds[0] === 'verb' && !entry.base && !AUXILIARIES.test(word);
    if (THIRD_PERSON.test(before) && isPlainVerb && !AUXILIARIES.test(helper) && !CAUSES.test(helper)) {
      change(index, part.replace(word, thirdPerson(word)), `با ${before} فعل ‎-s می‌گیرد.`);
    }
    if (word === 'agree' && /^(am|is|are|i'm)$/.test(before)) {
      change(index - 1, before === "i'm" ? 'I' : '', 'agree خودش فعل است و am نمی‌خواهد.');
    }
  }

  if (isWritten) {
    const [first = ''] = parts;
    const last = parts.length - 1;
    if (/^[a-z]/.test(first))
      change(0, first.charAt(0).toUpperCase() + first.slice(1), 'جمله با حرف بزرگ شروع می‌شود.', false);
    if (/\w$/.test(parts[last] ?? '')) change(last, `${parts[last]}.`, 'آخر جمله نقطه می‌خواهد.', false);
  }
  return { text: parts.filter(Boolean).join(' '), notes, slips };
}

function thirdPerson(verb: string): string {
  if (verb === 'have') return 'has';
  if (/[^aeiou]y$/.test(verb)) return `${verb.slice(0, -1)}ies`;
  return /(s|x|z|ch|sh|o)$/.test(verb) ? `${verb}es` : `${verb}s`;
}

/** As it is said, not as it is written. */
const contract = (text: string) =>
  text
    .replace(/\b(I) am\b/g, "$1'm")
    .replace(/\b(he|she|it|that) is\b(?=\s)/gi, "$1's")
    .replace(/\b(you|we|they) are\b(?=\s)/gi, "$1're")
    .replace(/\b(do|does|did|is|are|was|were|could|would|should) not\b/gi, "$1n't")
    .replace(/\bcannot\b/g, "can't");
