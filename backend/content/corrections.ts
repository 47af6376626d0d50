import type { ActiveWordCheckNote } from '@/api/shapes/ai';
import { toWordCandidates } from '@/dictionary/model/wordCandidates';
import { lookUp, pastOf, pluralOf } from './dictionary';

// Mends the mistakes that Persian speakers make most, as far as single words and their neighbours show them. A rule
// that would ever touch a right sentence does more harm than good: the films' own lines are checked against all of them.

export interface Correction {
  text: string;
  notes: ActiveWordCheckNote[];
}

/** Words to put in the place of those from `at` on. */
interface Fix {
  from?: number;
  count?: number;
  to: string;
  why: string;
}

/** The word so many places away, in small letters; empty beyond the sentence's parts. */
type Near = (distance: number) => string;
type Rule = (near: Near, isPast: boolean) => Fix | null;

const set = (words: string) => new Set(words.split(' '));
const BE = set("am is are was were i'm you're we're they're he's she's it's");
const MODAL = set("can can't could couldn't will won't would wouldn't should shouldn't must may might cannot");
const DO = set("do don't does doesn't did didn't");
const AUXILIARIES = new Set([...BE, ...MODAL, ...DO, ...set('be been being has have had let')]);
const THIRD = set('he she it');
const PLURAL = set('i you we they');
const PRONOUNS = new Set([...THIRD, ...PLURAL]);
/** "Let him go", "I saw her leave": the verb keeps its plain form after these. */
const CAUSES = set('let make makes made see saw hear heard help helped watch watched have had feel felt');
const STATES = set('agree like want know need love believe understand hate have think hope mean wish guess say');
/** Their past looks like the plain form: "he hit me". */
const SAME_PAST = set(
  'put cut hurt let set shut hit cost quit read bet bid beat spread split burst cast thrust bore shed wound',
);
/** Only their participle does: "he is gone, the time is come". */
const SAME_PARTICIPLE = new Set([...SAME_PAST, ...set('come become run overcome')]);
const PLAIN_ING = set('bring sing ring string swing spring cling fling sting shed wed');
const ACTIONS = set('work play study sleep walk talk drink cook watch live wait');
/** Their past is often made up: "buyed". */
const IRREGULAR = set(
  'buy teach catch think speak run eat come make go take give feel keep write drink know bring find fall break sleep see',
);
const SILENT_H = /^(hour|honest|honou?r|heir)/;
const VOWEL_SOUND = /^(?!one|once|eu|ewe|uni[^mnd]|us[aeu]|ut[ei]|uri|uk)[aeiou]/;

const LEARNT_PHRASES: [RegExp, string, string][] = [
  [/^discuss(ed|ing)? about$/, 'discuss$1', 'discuss خودش «درباره‌ی» رو داره و about نمی‌خواد.'],
  [/^(listen)(ed|ing|s)? (music|me|him|her|us|them|songs|podcasts)$/, '$1$2 to $3', 'listen همیشه to می‌گیره.'],
  [/^(wait)(ed|ing|s)? (me|him|her|us|them|you)$/, '$1$2 for $3', 'منتظرِ کسی بودن: wait for.'],
  [/^married with$/, 'married to', 'به انگلیسی می‌گن married to.'],
  [/^afraid from$/, 'afraid of', 'ترسیدن از چیزی: afraid of.'],
  [/^(depend)(s|ed)? (to|from)$/, '$1$2 on', 'بستگی داشتن به چیزی: depend on.'],
  [/^interested (on|about|at)$/, 'interested in', 'علاقه داشتن به چیزی: interested in.'],
  [/^different with$/, 'different from', 'فرق داشتن با چیزی: different from.'],
  [/^(said) (me|him|us|them)$/, 'told $2', 'وقتی می‌گیم به کی، tell میاد نه say.'],
  [/^(say) (me|him|us|them)$/, 'tell $2', 'وقتی می‌گیم به کی، tell میاد نه say.'],
  [/^(go|goes|went|come|came|going) to (home|here|there)$/, '$1 $2', 'home و here و there خودشون to نمی‌خوان.'],
  [/^(in|at) (yesterday|tomorrow)$/, '$2', 'yesterday و tomorrow حرف اضافه نمی‌خوان.'],
  [/^in (monday|tuesday|wednesday|thursday|friday|saturday|sunday)$/, 'on $1', 'پیش از روزهای هفته on میاد.'],
  [/^(i|we|they|you) very (like|love|enjoy|hate)$/, '$1 really $2', 'پیش از فعل very نمیاد؛ بگو really.'],
  [/^(i|he|she|it) born$/, '$1 was born', 'به دنیا اومدن: be born.'],
  [/^(we|they|you) born$/, '$1 were born', 'به دنیا اومدن: be born.'],
  [/^for to$/, 'to', 'به‌جای for to فقط to بگو.'],
  [/^this (\w+s) (are|were|have)$/, 'these $1 $2', 'با اسم جمع می‌گیم these.'],
  [/^(is|was|it's|be) piece of$/, '$1 a piece of', 'می‌گن a piece of.'],
  [/^people (is)$/, 'people are', 'people جمعه.'],
  [/^people (was)$/, 'people were', 'people جمعه.'],
  [/^people (has)$/, 'people have', 'people جمعه.'],
  [/^its (a|an|the|very|not|so|too)$/, "it's $1", "it's یعنی it is؛ its یعنی «مالِ آن»."],
  [/^(the|a|an) (my|your|his|her|our|their|the|a|an)$/, '$2', 'دو تا از این کلمه‌ها کنار هم نمیان.'],
  [/^(can|can't|could|couldn't|should|shouldn't|must) to$/, '$1', 'بعد از $1 دیگه to نمیاد.'],
];

const MISWRITTEN: Record<string, string> = {
  alot: 'a lot',
  dont: "don't",
  doesnt: "doesn't",
  didnt: "didn't",
  isnt: "isn't",
  wasnt: "wasn't",
  cant: "can't",
  couldnt: "couldn't",
  childs: 'children',
  womans: 'women',
  mans: 'men',
  im: "I'm",
  ive: "I've",
};
const UNCOUNTED = set('informations advices homeworks furnitures equipments luggages knowledges');
const NUMBERS = set('two three four five six seven eight nine ten many several these those');

const kindsOf = (word: string) => lookUp(word)?.kinds ?? [];
const isPlainVerb = (word: string) => {
  const entry = lookUp(word);
  const isForm = /[^e]ed$|ing$/.test(word) && !PLAIN_ING.has(word);
  return entry?.word === word && entry.kinds[0] === 'verb' && !entry.base && !AUXILIARIES.has(word) && !isForm;
};
const isPureNoun = (word: string) => {
  const entry = lookUp(word);
  return entry?.word === word && entry.kinds.length === 1 && entry.kinds[0] === 'noun' && !entry.base;
};

/** These are the past of one verb and the plain form of another: "I can't lay it down". */
const OTHER_VERBS = set('lay fell wound bore ground bound needs');

/** Behind a number, "book" is a noun. */
const isCountedNoun = (word: string) => {
  const entry = lookUp(word);
  return entry?.word === word && entry.kinds[0] === 'noun' && !entry.kinds.includes('adjective') && !entry.base;
};

/** Behind "he" or "we" no noun stands: "he mess up" has a verb in it. */
const isVerbAfter = (subject: string, word: string) =>
  isPlainVerb(word) ||
  (/^(i|we|they|he|she)$/.test(subject) &&
    lookUp(word)?.word === word &&
    !lookUp(word)?.base &&
    !isPastForm(word) &&
    !AUXILIARIES.has(word) &&
    kindsOf(word).includes('verb') &&
    kindsOf(word).every((kind) => kind === 'verb' || kind === 'noun'));

/** "went", "wanted" and "goes" give their verb; a plain form gives nothing. */
function plainFormOf(word: string): string | null {
  if (OTHER_VERBS.has(word)) return null;
  const entry = lookUp(word);
  if (entry?.formNote?.startsWith('گذشته') && entry.base) return entry.base;
  if (word === 'has') return 'have';
  if (!/(ed|s)$/.test(word)) return null;
  const base = toWordCandidates(word)
    .slice(1)
    .find((one) => lookUp(one)?.word === one);
  return base && kindsOf(base)[0] === 'verb' ? base : null;
}

function thirdPerson(verb: string): string {
  if (verb === 'have') return 'has';
  if (/[^aeiou]y$/.test(verb)) return `${verb.slice(0, -1)}ies`;
  return /(s|x|z|ch|sh|o)$/.test(verb) ? `${verb}es` : `${verb}s`;
}

function ingForm(verb: string): string {
  if (/[^eyo]e$/.test(verb)) return `${verb.slice(0, -1)}ing`;
  return /^[^aeiou]*[aeiou][bdgmnprt]$/.test(verb) ? `${verb + verb.slice(-1)}ing` : `${verb}ing`;
}

const PAST_WANTED = 'از گذشته حرف می‌زنی، پس فعل هم گذشته میاد.';

const RULES: Rule[] = [
  // "yesterday I go"
  (near, isPast) => {
    const [subject, verb] = [near(-1), near(0)];
    if (!isPast || !PRONOUNS.has(subject) || !isVerbAfter(subject, verb)) return null;
    if (STATES.has(verb) || SAME_PARTICIPLE.has(verb)) return null;
    if (AUXILIARIES.has(near(-2)) || CAUSES.has(near(-2)) || near(-2) === 'if') return null;
    return { from: -1, count: 2, to: `${subject} ${pastOf(verb)}`, why: PAST_WANTED };
  },
  (near) => {
    const to = MISWRITTEN[near(0)];
    return to ? { to, why: `این‌جوری نوشته می‌شه: ${to}` } : null;
  },
  (near) => {
    if (near(-1) === 'many') return null; // "How many people has she met?"
    for (const count of [3, 2]) {
      const phrase = Array.from({ length: count }, (_, distance) => near(distance)).join(' ');
      const rule = LEARNT_PHRASES.find(([pattern]) => pattern.test(phrase));
      if (rule) {
        const [pattern, replacement, why] = rule;
        return { count, to: phrase.replace(pattern, replacement), why: why.replace('$1', near(0)) };
      }
    }
    return null;
  },
  (near) =>
    UNCOUNTED.has(near(0)) ? { to: near(0).slice(0, -1), why: `${near(0).slice(0, -1)} جمع بسته نمی‌شه.` } : null,
  (near) => {
    const [article, next] = [near(0), near(1)];
    if (!/^an?$/.test(article) || /^an?$/.test(near(-1)) || !/^[a-z][a-z'-]/.test(next)) return null;
    const right = VOWEL_SOUND.test(next) || SILENT_H.test(next) ? 'an' : 'a';
    if (right === article) return null;
    const why = right === 'an' ? 'پیش از صدای مصوت an میاد.' : 'پیش از صدای صامت a میاد.';
    return { count: 2, to: `${right} ${next}`, why };
  },
  // "I have 25 years old"
  (near) =>
    /^(have|has)$/.test(near(0)) && near(2) === 'years' && near(3) === 'old'
      ? {
          to: near(-1) === 'i' ? 'am' : near(0) === 'has' || THIRD.has(near(-1)) ? 'is' : 'are',
          why: 'سن رو با be می‌گن: I am … years old.',
        }
      : null,
  // "more better"
  (near) =>
    near(0) === 'more' && /^(better|worse|bigger|smaller|easier|faster|older|younger|cheaper|happier)$/.test(near(1))
      ? { count: 2, to: near(1), why: `${near(1)} خودش یعنی «…تر» و more نمی‌خواد.` }
      : null,
  // "he don't"
  (near) =>
    THIRD.has(near(-1)) &&
    /^(don't|do)$/.test(near(0)) &&
    !DO.has(near(-2)) &&
    !MODAL.has(near(-2)) &&
    !CAUSES.has(near(-2))
      ? {
          from: -1,
          count: 2,
          to: `${near(-1)} ${near(0) === 'do' ? 'does' : "doesn't"}`,
          why: `با ${near(-1)} می‌گیم does.`,
        }
      : null,
  // "they was", "I has"
  (near) => {
    const right = { is: 'are', was: 'were', has: 'have', does: 'do', "doesn't": "don't" }[near(0)];
    const subject = near(-1);
    if (!right || !PLURAL.has(subject) || near(-2) !== '' || (subject === 'i' && /^(is|was)$/.test(near(0))))
      return null;
    return { from: -1, count: 2, to: `${subject} ${right}`, why: `با ${written(subject)} می‌گیم ${right}.` };
  },
  // "didn't went", "did you saw", "can goes"
  (near) => {
    const isAsked = PRONOUNS.has(near(-1)) && (DO.has(near(-2)) || MODAL.has(near(-2))) && near(-3) === '';
    const isDenied = near(-1) === 'not' && (DO.has(near(-2)) || MODAL.has(near(-2)));
    const helper = isAsked || isDenied ? near(-2) : near(-1);
    const isHelped =
      isAsked ||
      isDenied ||
      /^(didn't|doesn't|don't|can't|can|could|couldn't|will|won't|would|should|must)$/.test(helper);
    // "The will says so": a noun.
    const isNoun = /^(the|a|his|her|my|free)$/.test(near(-2));
    const base = isHelped && !isNoun ? plainFormOf(near(0)) : null;
    return base ? { to: base, why: `بعد از ${helper} شکل ساده‌ی فعل میاد.` } : null;
  },
  // "I want to went"
  (near) => {
    const isWish =
      near(-1) === 'to' &&
      /^(want|wants|wanted|need|needs|needed|like|going|decided|try|tried|have|had)$/.test(near(-2));
    const base = isWish ? plainFormOf(near(0)) : null;
    return base ? { from: -1, count: 2, to: `to ${base}`, why: 'بعد از to شکل ساده‌ی فعل میاد.' } : null;
  },
  // "He explained me the lesson"
  (near) => {
    const [verb, person, article, thing] = [near(0), near(1), near(2), near(3)];
    if (!/^explain(ed|s)?$/.test(verb) || !/^(me|him|us|them)$/.test(person)) return null;
    const why = 'چیزی رو «به» کسی توضیح می‌دیم: explain to.';
    const isShort = /^(the|this|that|my|your)$/.test(article) && thing !== '' && near(4) === '';
    return isShort
      ? { count: 4, to: `${verb} ${article} ${thing} to ${person}`, why }
      : { count: 2, to: `${verb} to ${person}`, why };
  },
  // "look forward to see", "enjoy to swim"
  (near) => {
    const isAwaited = near(-2) === 'forward';
    const isEnjoyed = /^(enjoy|enjoys|enjoyed|finish|finished|avoid|avoided)$/.test(near(-2));
    const verb = near(0);
    if (near(-1) !== 'to' || !(isAwaited || isEnjoyed) || kindsOf(verb)[0] !== 'verb' || !isPlainVerb(verb))
      return null;
    return {
      from: -2,
      count: 3,
      to: `${near(-2)} ${isAwaited ? 'to ' : ''}${ingForm(verb)}`,
      why: `بعد از ${isAwaited ? 'look forward to' : near(-2)} فعل ‎-ing می‌گیره.`,
    };
  },
  // "I decided going home"
  (near) => {
    const word = near(0);
    const base = word.endsWith('ing') ? lookUp(word)?.word : undefined;
    const isPlan = /^(decide|decided|hope|hoped|want|wants|wanted)$/.test(near(-1));
    if (!isPlan || !base || base === word || !isPlainVerb(base)) return null;
    return { from: -1, count: 2, to: `${near(-1)} to ${base}`, why: `بعد از ${near(-1)} می‌گیم to ${base}.` };
  },
  // "I have hungry"
  (near) => {
    const be = near(-1) === 'i' ? 'am' : THIRD.has(near(-1)) ? 'is' : PLURAL.has(near(-1)) ? 'are' : null;
    if (!be || !/^(have|has)$/.test(near(0)) || !/^(hungry|thirsty|sleepy|tired|angry|sad|afraid)$/.test(near(1)))
      return null;
    if (near(2) !== '' && kindsOf(near(2)).includes('noun')) return null;
    return { count: 2, to: `${be} ${near(1)}`, why: `حال آدم رو با be می‌گن: ${written(near(-1))} ${be} ${near(1)}.` };
  },
  // "an advice"
  (near) => {
    if (!/^an?$/.test(near(0)) || !/^(advice|information|homework|furniture|equipment|luggage|news)$/.test(near(1)))
      return null;
    if (near(2) !== '' && /noun|adjective/.test(kindsOf(near(2)).join())) return null;
    return { count: 2, to: `some ${near(1)}`, why: `${near(1)} شمرده نمی‌شه؛ بگو some ${near(1)}.` };
  },
  // "buyed"
  (near) => {
    const word = near(0);
    const base = /ed$/.test(word) ? lookUp(word)?.word : undefined;
    if (!base || !IRREGULAR.has(base)) return null;
    return { to: pastOf(base), why: `گذشته‌ی ${base} می‌شه ${pastOf(base)}.` };
  },
  // "my friends likes it"
  (near) => {
    const [subject, verb] = [near(-1), near(0)];
    if (!/^(my|the|his|her|our|their)$/.test(near(-2)) || near(-3) !== '' || !/[^s]s$/.test(subject)) return null;
    const noun = lookUp(subject);
    const base = verb.endsWith('s') ? plainFormOf(verb) : null;
    if (!base || !noun || noun.word === subject || !noun.kinds.includes('noun') || kindsOf(base).includes('noun'))
      return null;
    return { from: -1, count: 2, to: `${subject} ${base}`, why: `${subject} جمعه و فعلش ‎-s نمی‌گیره.` };
  },
  // "I'm work in a bank"
  (near) => {
    const be = near(-1);
    const isBe = /^(i'm|we're|they're|you're)$/.test(be) || (/^(am|are)$/.test(be) && PLURAL.has(near(-2)));
    if (!isBe || !ACTIONS.has(near(0))) return null;
    return { from: -1, count: 2, to: `${be} ${ingForm(near(0))}`, why: `بعد از ${written(be)} فعل ‎-ing می‌گیره.` };
  },
  // "I am agree", "she is go"
  (near) => {
    const [be, verb] = [near(-1), near(0)];
    if (!/^(am|is|are|i'm|he's|she's|we're|they're|you're)$/.test(be) || /^(do|did|does)$/.test(near(-2))) return null;
    if (!isPlainVerb(verb) || kindsOf(verb).length > 1 || SAME_PARTICIPLE.has(verb)) return null;
    if (!STATES.has(verb))
      return { from: -1, count: 2, to: `${be} ${ingForm(verb)}`, why: `بعد از ${written(be)} فعل ‎-ing می‌گیره.` };
    const subject = be.includes("'") ? `${be.slice(0, be.indexOf("'"))} ` : '';
    const isThird = be === 'is' || THIRD.has(subject.trim());
    return {
      from: -1,
      count: 2,
      to: subject + (isThird ? thirdPerson(verb) : verb),
      why: `${verb} خودش فعله و کنارش ${be.includes("'") ? 'be' : be} نمیاد.`,
    };
  },
  // "she have", "my sister want"
  (near, isPast) => {
    const [subject, verb] = [near(-1), near(0)];
    if ((!isVerbAfter(subject, verb) && verb !== 'have') || SAME_PAST.has(verb)) return null;
    const isPronoun = THIRD.has(subject) && !AUXILIARIES.has(near(-2)) && !CAUSES.has(near(-2)) && near(-2) !== 'and';
    const isNoun =
      /^(my|his|her|our|their)$/.test(near(-2)) && near(-3) === '' && isPureNoun(subject) && kindsOf(verb).length === 1;
    if (!isPronoun && !(isNoun && !/^(people|police|family)$/.test(subject))) return null;
    if (isPast && !STATES.has(verb)) return { from: -1, count: 2, to: `${subject} ${pastOf(verb)}`, why: PAST_WANTED };
    return { from: -1, count: 2, to: `${subject} ${thirdPerson(verb)}`, why: `با ${subject} فعل ‎-s می‌گیره.` };
  },
  // "two book", "one of my friend"
  (near) => {
    const isCounted =
      NUMBERS.has(near(-1)) ||
      (near(-3) === 'one' && near(-2) === 'of' && /^(my|the|his|her|our|their|your)$/.test(near(-1)));
    if (
      !isCounted ||
      !isCountedNoun(near(0)) ||
      /^(people|police|fish|sheep|deer|data|bacteria|media|offspring|aspirin|number|hundred|thousand|million|dozen)$/.test(
        near(0),
      )
    )
      return null;
    if (near(0).endsWith('s')) return null;
    // "two hour flights", "three car parks"
    const next = kindsOf(near(1));
    if (near(1) !== '' && (next.length === 0 || next.includes('noun') || next.includes('adjective'))) return null;
    const to = pluralOf(near(0));
    return { from: -1, count: 2, to: `${near(-1)} ${to}`, why: `بعد از ${near(-1)} اسم جمع میاد.` };
  },
  // "the the"
  (near) =>
    near(0) === near(1) && /^(the|a|an|to|i|is|of|and|my)$/.test(near(0))
      ? { count: 2, to: near(0), why: 'این کلمه دو بار اومده.' }
      : null,
];

const PAST_TIME =
  '(yesterday( morning| evening| afternoon)?|last (night|week|month|year|summer|winter)|((a few|[a-z0-9]+) )?(day|week|month|year|hour|minute)s? ago)';
const AFTER_PAST_TIME = new RegExp(`^${PAST_TIME}$`);
const BEFORE_PAST_TIME = new RegExp(`^(.*?)\\b${PAST_TIME}`);
/** Here something else begins, which may have a time of its own: "I use the phone that he gave me last year". */
const OTHER_CLAUSE = set(`${[...PRONOUNS].join(' ')} that who which where when what because but and so if since`);
/** "The film from last year" */
const OF_A_TIME = set('from of since than in about like for until before after as');
const isPastForm = (word: string) =>
  /ed$/.test(word) || /^(گذشته|اسم مفعول|شکل سوم)/.test(lookUp(word)?.formNote ?? '');

/** Whether a verb belongs to a time that is over: "yesterday I go", "I go there last week". */
function isInPast(parts: string[], verbAt: number): boolean {
  const before = parts.slice(0, verbAt - 1).map(wordOf);
  if (AFTER_PAST_TIME.test(before.join(' '))) return true;
  const end = parts.findIndex((part, at) => at >= verbAt && endsPart(part));
  const after = parts.slice(verbAt + 1, end < 0 ? undefined : end + 1).map(wordOf);
  const [, text] = BEFORE_PAST_TIME.exec(after.join(' ')) ?? [];
  if (text === undefined) return false;
  const between = text.split(' ').filter(Boolean);
  return !between.some((word) => OTHER_CLAUSE.has(word) || isPastForm(word)) && !OF_A_TIME.has(between.at(-1) ?? '');
}

const written = (word: string) => word.replace(/^i(?=$|')/, 'I');

/** More would help nobody. */
const MOST_NOTES = 6;

export function correct(answer: string): Correction {
  const notes: ActiveWordCheckNote[] = [];
  const parts = answer.trim().split(/\s+/);
  for (let at = 0; at < parts.length; at += 1) {
    const near = neighboursOf(parts, at);
    // Who tells a story in the wrong time goes on like that: "yesterday I go out and I see him".
    const isPast = isInPast(parts, at) || (near(-2) === 'and' && notes.at(-1)?.why_fa === PAST_WANTED);
    const fix = first(RULES, (rule) => rule(near, isPast));
    if (!fix) continue;
    const { from = 0, count = 1, to, why } = fix;
    const start = at + from;
    const replaced = parts.slice(start, start + count).join(' ');
    const text = dressedLike(replaced, to);
    if (text === replaced) continue;
    notes.push({ from: bare(replaced), to: bare(text), why_fa: why });
    const words = text.split(' ');
    parts.splice(start, count, ...words);
    // What stands there now may need more: "it depend to".
    at = notes.length < MOST_NOTES ? start - 1 : parts.length;
  }
  return { text: tidy(parts.join(' ')), notes };
}

function first<T, Found>(list: T[], find: (one: T) => Found | null): Found | null {
  for (const one of list) {
    const found = find(one);
    if (found) return found;
  }
  return null;
}

const wordOf = (part = '') =>
  part
    .toLowerCase()
    .replace(/[’‘`]/g, "'")
    .replace(/[^a-z0-9'-]/g, '');
const endsPart = (part = '') => /[.,!?;:…)"”]$/.test(part);

/** A comma or full stop is where a word's neighbourhood ends. */
const neighboursOf =
  (parts: string[], at: number): Near =>
  (distance) => {
    const [low, high] = distance < 0 ? [at + distance, at] : [at, at + distance];
    if (low < 0 || parts.slice(low, high).some(endsPart)) return '';
    return wordOf(parts[at + distance]);
  };

const bare = (text: string) => text.replace(/[.,!?;:…]+$/, '');

/** Keeps the capital and the punctuation of what it replaces. */
function dressedLike(old: string, text: string): string {
  const [, before = ''] = /^([^\w]*)/.exec(old) ?? [];
  const [, after = ''] = /([^\w]*)$/.exec(old) ?? [];
  const words = text.split(' ').map(written).join(' ');
  const isCapital = /^[^\w]*[A-Z]/.test(old);
  return before + (isCapital ? words.charAt(0).toUpperCase() + words.slice(1) : words) + after;
}

const NAMES =
  /\b(english|persian|farsi|iran|iranian|tehran|american|british|monday|tuesday|wednesday|thursday|friday|saturday|sunday)\b/g;

/** Capitals and full stops are put right without a word. */
function tidy(text: string): string {
  const named = text.replace(NAMES, (name) => name.charAt(0).toUpperCase() + name.slice(1));
  const capital = named.replace(/(^|\s)i(?=$|[\s',.!?])/g, '$1I').replace(/^[a-z]/, (letter) => letter.toUpperCase());
  if (!/[\w'’]$/.test(capital)) return capital;
  const isQuestion =
    /^((who|what|where|when|why|how) )?(do|does|did|is|are|was|were|can|could|will|would|should) (i|you|he|she|it|we|they|the|my|your|this|that)\b/i;
  return `${capital}${isQuestion.test(capital) ? '?' : '.'}`;
}
