/*
 * Finds slips with little words by looking at a few neighbours of one word at a time, and proposes
 * the words to put in their place. A rule reads the sentence through near: 0 is the word under
 * test, negative offsets lie before it, and '' stands for the edge of the sentence. It answers
 * null when it has nothing to say; otherwise from and count mark the stretch to replace, or
 * near(0) alone when both are left out, with a reason in Persian. The word sets and small helpers
 * keep no state between calls, so a rule depends only on its arguments and the dictionary. The
 * words are compared in lower case, "i" included.
 */
import { lookUp, pastOf, pluralOf } from './dictionary';
import {
  AUXILIARIES,
  CAUSES,
  ingForm,
  isCountedNoun,
  isPastForm,
  isPlainVerb,
  isPureNoun,
  kindsOf,
  MODAL,
  PAST_WANTED,
  OTHER_CLAUSE,
  plainFormOf,
  PLURAL,
  PRONOUNS,
  SAME_PAST,
  set,
  SILENT_H,
  THIRD,
  thirdPerson,
  VOWEL_SOUND,
  written,
  type Near,
  type Rule,
} from './correctionWords';

// Little words that Persian does not have, or has where English has none: "I am student", "I afraid", "I want go".

const SINGULAR_BE = set("am is was i'm he's she's it's");
const BE = set("am is are was were i'm you're we're they're he's she's it's");
const PEOPLE = set(
  'mother father brother sister mom dad friend husband wife son daughter boss teacher uncle aunt grandmother grandfather cousin neighbor',
);
const POSSESSIVES = set('my your his her our their');
/** What may follow where a part of the sentence is complete. */
const GOES_ON = new Set([
  '',
  ...set(
    'in of at from with and but or who that than because so when for on to about from like if too now here today yesterday tomorrow tonight every before after',
  ),
]);
/**
 * The empty word is in the set, so the end of the sentence counts as a complete part. Without this
 * check, "he is student leader" would get its article although "student" only describes the next
 * noun.
 */
const goesOn = (word: string) => GOES_ON.has(word);

/** There are many of each, so one of them is "a" or "an". */
const ONE_OF_MANY = set(
  'person man woman boy girl child kid baby student teacher doctor engineer nurse friend worker driver lawyer designer programmer housewife manager dentist actor singer writer player city country village place movie film book story song car house apartment phone game job question problem mistake animal dog cat',
);
/** Only with an adjective: "it is day" may be right. */
const ONE_OF_MANY_KINDS = set('day night idea thing family company language');
const NOT_ANY = set('own best first last only next same other right wrong such');
/**
 * Strict on purpose of its callers: a word that can also be a noun or a verb is refused, because
 * "be" or an article would then be put into sentences that may be right. An unknown word has no
 * kinds and is refused by the length check, since every() is true for an empty list.
 */
const isPlainAdjective = (word: string) => {
  const kinds = kindsOf(word);
  // "He plumped for it" has its verb.
  const isMaybeVerb = /ed$/.test(word) && !/^(tired|excited|scared)$/.test(word);
  // These three are accepted before their dictionary kinds are looked at, so other kinds listed
  // for them do not matter.
  if (/^(late|ready|sick)$/.test(word)) return true;
  return kinds.length > 0 && kinds.every((kind) => kind === 'adjective') && !NOT_ANY.has(word) && !isMaybeVerb;
};

/**
 * "i" is kept out of the plural branch because it takes "am" and "was": beFor('i', true) gives
 * "was", beFor('they', true) gives "were". A subject outside PLURAL is treated as third person
 * singular.
 */
const beFor = (subject: string, isPast: boolean) => {
  if (PLURAL.has(subject) && subject !== 'i') return isPast ? 'were' : 'are';
  if (isPast) return 'was';
  return subject === 'i' ? 'am' : 'is';
};

/** Where a clause begins, its subject follows. */
const BEGINS = new Set(['', ...set('because but and when that if so')]);
const ADVERBS = set('always often usually never sometimes also still really');
const TO_WANT = set(
  'want wants wanted decide decides decided hope hoped hopes need needs needed try tried plan planned forgot',
);
const WANTED = set(
  'go buy be learn eat see improve become speak know make do get give tell find live meet come take leave start read visit travel say',
);
const LIKED = set('listen go watch read eat swim travel speak write buy see make do be learn');
const NOT_DONE = set('agree know want understand believe think remember matter');
const PAST: Record<string, string> = { have: 'had', am: 'was', is: 'was', are: 'were', "can't": "couldn't" };
/**
 * Unlike PAST, "am" and "is" become "were" here, as a wish takes "were" for every person. The two
 * tables cannot be merged.
 */
const WISHED: Record<string, string> = {
  have: 'had',
  has: 'had',
  can: 'could',
  am: 'were',
  is: 'were',
  are: 'were',
  will: 'would',
  know: 'knew',
};
/**
 * Holds participles to stand after "have". "is" has no entry, as the rule that reads this table
 * accepts only subjects from PLURAL.
 */
const SINCE_THEN: Record<string, string> = {
  know: 'known',
  live: 'lived',
  work: 'worked',
  study: 'studied',
  learn: 'learned',
  am: 'been',
  are: 'been',
};
const AMOUNT = /^(\d+|two|three|four|five|six|seven|eight|nine|ten|many|several)$/;
const UNIT = /^(years|months|weeks|days|hours)$/;

/** "since 2015", "since 5 years": a time from which on something lasts. */
function lastsSince(near: Near): boolean {
  for (let distance = 1; near(distance) !== ''; distance += 1) {
    if (near(distance) === 'since')
      return /^(\d+|last|two|three|four|five|many|several|childhood)$/.test(near(distance + 1));
    if (OTHER_CLAUSE.has(near(distance))) return false;
  }
  return false;
}

export const SMALL_WORDS: Rule[] = [
  // "I am student", "she is very polite girl"
  (near) => {
    // The noun is the word under test, and before counts the words between it and the verb. In
    // "she is very polite girl" before is 2, near(-3) is "is", and the three words from -2 on
    // become "a very polite girl".
    const noun = near(0);
    const isKind = ONE_OF_MANY_KINDS.has(noun);
    if ((!ONE_OF_MANY.has(noun) && !isKind) || !goesOn(near(1))) return null;
    // Stays 0 for a bare noun, is 1 with an adjective and 2 when "very", "really" or "so"
    // strengthens it. All later offsets shift by this number.
    let before = 0;
    if (isPlainAdjective(near(-1))) before = /^(very|really|so)$/.test(near(-2)) ? 2 : 1;
    const isJob = near(-1 - before) === 'as' && /^work/.test(near(-2 - before));
    if ((!SINGULAR_BE.has(near(-1 - before)) && !isJob) || (isKind && before === 0)) return null;
    // Puts the words back in sentence order, from -before to 0. The article is then chosen by the
    // first of them, not by the noun: "an old man", but "a man".
    const words = Array.from({ length: before + 1 }, (_, index) => near(index - before));
    const article = VOWEL_SOUND.test(words[0] ?? '') || SILENT_H.test(words[0] ?? '') ? 'an' : 'a';
    return {
      from: -before,
      count: before + 1,
      to: `${article} ${words.join(' ')}`,
      why: `یکی از چند تا: پیش از ${words.join(' ')} یه ${article} میاد.`,
    };
  },
  // "I afraid of dogs", "my brother very polite"
  (near, isPast) => {
    // The word under test is the adjective, or the strengthening word before it. In "my brother
    // very polite" it is "very", so "brother very" becomes "brother is very" and "polite" is left
    // untouched.
    const subject = near(-1);
    const isStrong = /^(very|so|too)$/.test(near(0));
    if (!isPlainAdjective(isStrong ? near(1) : near(0))) return null;
    const next = near(isStrong ? 2 : 1);
    const isPronoun = /^(i|he|she|we|they)$/.test(subject) && BEGINS.has(near(-2));
    // BEGINS contains "and", so it has to be excluded separately: in "my sister and my brother
    // tired" the subject is two people and "is" would be wrong.
    const isNoun =
      POSSESSIVES.has(near(-2)) && near(-3) !== 'and' && BEGINS.has(near(-3)) && kindsOf(subject)[0] === 'noun';
    if (!(isPronoun && (goesOn(next) || ONE_OF_MANY.has(next))) && !(isNoun && goesOn(next))) return null;
    // A noun subject borrows "he" to get the singular form, "is" or "was".
    const be = beFor(isPronoun ? subject : 'he', isPast);
    return { from: -1, count: 2, to: `${subject} ${be} ${near(0)}`, why: `این جمله فعل می‌خواد: ${be}.` };
  },
  // "I always late", "I not ready"
  (near, isPast) => {
    // Here a word stands between subject and adjective, so the verb goes before it: "i always"
    // becomes "i am always", and "late" stays outside the replaced stretch.
    const [subject, between] = [near(-2), near(-1)];
    if (!/^(i|he|she|we|they)$/.test(subject) || !BEGINS.has(near(-3))) return null;
    if ((!ADVERBS.has(between) && between !== 'not') || !isPlainAdjective(near(0)) || !goesOn(near(1))) return null;
    const be = beFor(subject, isPast);
    return { from: -2, count: 2, to: `${subject} ${be} ${between}`, why: `این جمله فعل می‌خواد: ${be}.` };
  },
  // "It not work"
  (near) => {
    // Only "not" is replaced, so "it not work" keeps its subject and verb around "doesn't". "work"
    // and "like" are accepted by name, even where isPlainVerb refuses them.
    const [subject, verb] = [near(-1), near(1)];
    if (near(0) !== 'not' || !PRONOUNS.has(subject) || !BEGINS.has(near(-2))) return null;
    if (!isPlainVerb(verb) && !/^(work|like)$/.test(verb)) return null;
    const helper = THIRD.has(subject) ? "doesn't" : "don't";
    return { to: helper, why: `فعل رو با ${helper} منفی می‌کنن.` };
  },
  // "My friend he is kind"
  (near) =>
    /^(he|she)$/.test(near(0)) && PEOPLE.has(near(-1)) && near(-2) === 'my' && near(-3) === '' && near(1) !== ''
      ? { from: -1, count: 2, to: near(-1), why: `${near(-1)} خودش فاعله و ${near(0)} نمی‌خواد.` }
      : null,
  // "My husband is work"
  (near) =>
    near(-1) === 'is' &&
    PEOPLE.has(near(-2)) &&
    POSSESSIVES.has(near(-3)) &&
    /^(work|sleep|study|cook|play)$/.test(near(0))
      ? { to: ingForm(near(0)), why: 'بعد از is فعل ‎-ing می‌گیره.' }
      : null,
  // "One of my best friend"
  (near) =>
    near(-4) === 'one' &&
    near(-3) === 'of' &&
    POSSESSIVES.has(near(-2)) &&
    kindsOf(near(-1)).includes('adjective') &&
    isCountedNoun(near(0)) &&
    (near(1).endsWith('s') || !kindsOf(near(1)).includes('noun'))
      ? { to: pluralOf(near(0)), why: 'یکی از چند تاست، پس اسم جمع میاد.' }
      : null,
  // "Two years ago I have an accident"
  (near, isPast) => {
    const to =
      isPast && PRONOUNS.has(near(-1)) && (near(0) !== 'have' || /^(an?|the|my|no|to)$/.test(near(1))) && PAST[near(0)];
    return to ? { to: near(0) === 'are' || near(-1) !== 'you' ? to : 'were', why: PAST_WANTED } : null;
  },
  // "She want that I go with her"
  (near) => {
    // Four words are replaced at once: "want that i go" becomes "want me to go". The wish verb is
    // kept as it was written, and a missing "-s" on it is not mended here.
    const [wish, subject, verb] = [near(0), near(2), near(3)];
    const object = { i: 'me', he: 'him', she: 'her', we: 'us', they: 'them', you: 'you' }[subject];
    if (!/^(want|wants|wanted)$/.test(wish) || near(1) !== 'that' || !object) return null;
    // A verb with an ending is brought back to its plain form, since that is what follows "to".
    // When no plain form is found, there is no correction.
    const base = isPlainVerb(verb) ? verb : plainFormOf(verb);
    return base
      ? { count: 4, to: `${wish} ${object} to ${base}`, why: `خواستن از کسی: ${wish} ${object} to ${base}.` }
      : null;
  },
  // "My brother help me", "my mother cook dinner"
  (near, isPast) => {
    // A noun followed by a possible verb may just be two nouns, so the rule wants proof from both
    // sides: a singular subject with its possessive where a clause begins, and something after the
    // verb that looks like its object.
    const [subject, verb] = [near(-1), near(0)];
    const isSubject =
      POSSESSIVES.has(near(-2)) &&
      near(-3) !== 'and' &&
      BEGINS.has(near(-3)) &&
      isPureNoun(subject) &&
      !isPluralNoun(subject);
    const next = near(1);
    // Pronouns and articles are proof after any subject. Other words count only after a person,
    // and only if they cannot be verbs: "dinner" in "my mother cook dinner".
    const hasObject =
      /^(me|him|her|us|them|you|it|the|an?|my|his|their|our)$/.test(next) ||
      (PEOPLE.has(subject) &&
        next !== '' &&
        !AUXILIARIES.has(next) &&
        !kindsOf(next).includes('verb') &&
        !isPastForm(next));
    // The word has to be its own dictionary entry, which leaves out forms that already carry an
    // ending.
    const isVerb = lookUp(verb)?.word === verb && kindsOf(verb).includes('verb') && !AUXILIARIES.has(verb);
    // A verb whose past looks like its plain form may be right as it stands: "my brother put it
    // there". The last pattern skips words that already end in "-s" but still lets "miss" and
    // "pass" through.
    if (!isSubject || !isVerb || !hasObject || SAME_PAST.has(verb) || isPastForm(verb) || /[^s]s$/.test(verb))
      return null;
    if (isPast) return { to: pastOf(verb), why: PAST_WANTED };
    return { to: thirdPerson(verb), why: `با ${subject} فعل ‎-s می‌گیره.` };
  },
  // "He looks at me and laugh"
  (near) => {
    if (near(-1) !== 'and' || !/^(laugh|cry|go|eat|come|sit|say|tell|ask|give|take|read|write|listen)$/.test(near(0)))
      return null;
    // Looks back for the verb that shares the subject. From "laugh" in "he looks at me and laugh"
    // it reaches "looks", finds "he" before it at the start of the sentence, and gives "laughs".
    // Without such a pair the walk ends at the sentence edge and nothing is changed.
    for (let distance = -2; near(distance) !== ''; distance -= 1) {
      const base = near(distance).endsWith('s') ? plainFormOf(near(distance)) : null;
      if (base && THIRD.has(near(distance - 1)) && BEGINS.has(near(distance - 2)))
        return CAUSES.has(base)
          ? null
          : { to: thirdPerson(near(0)), why: `این فعل هم مالِ ${near(distance - 1)} هست و ‎-s می‌گیره.` };
      // "He likes to read and write"
      if (near(distance) === 'to' || OTHER_CLAUSE.has(near(distance)) || isPlainVerb(near(distance))) return null;
    }
    return null;
  },
  // "I am knowing him"
  (near) => {
    const verb = { knowing: 'know', needing: 'need', liking: 'like' }[near(0)];
    const subject = near(-2);
    if (!verb || !/^(am|is|are)$/.test(near(-1)) || !PRONOUNS.has(subject)) return null;
    // The form of "be" is dropped and its person moves to the verb: "i am knowing" becomes "i
    // know", "she is knowing" becomes "she knows".
    const to = THIRD.has(subject) ? thirdPerson(verb) : verb;
    return { from: -1, count: 2, to, why: `${verb} معمولاً ‎-ing نمی‌گیره.` };
  },
  // "The people is kind"; not "the number of people is growing"
  (near) => {
    const to = { is: 'are', was: 'were', has: 'have' }[near(0)];
    return to &&
      near(-1) === 'people' &&
      /^(|the|my|these|some|because|but|and)$/.test(near(-2)) &&
      BEGINS.has(near(-3))
      ? { to, why: 'people جمعه.' }
      : null;
  },
  // "You should careful"
  (near) =>
    MODAL.has(near(-1)) && (PRONOUNS.has(near(-2)) || near(-2) === '') && isPlainAdjective(near(0)) && goesOn(near(1))
      ? { from: -1, count: 2, to: `${near(-1)} be ${near(0)}`, why: `بعد از ${near(-1)} فعل میاد: be ${near(0)}.` }
      : null,
  // "I want go", "she decided buy a car"
  (near) => {
    // A pronoun or a helper before the word shows that it is used as a verb; "need" and "plan" may
    // be nouns elsewhere.
    const isWish =
      TO_WANT.has(near(-1)) && (PRONOUNS.has(near(-2)) || /^(don't|didn't|doesn't|really)$/.test(near(-2)));
    if (!isWish || !WANTED.has(near(0))) return null;
    return { from: -1, count: 2, to: `${near(-1)} to ${near(0)}`, why: `بعد از ${near(-1)} می‌گیم to ${near(0)}.` };
  },
  // "I like listen to music"
  (near) => {
    const isLiking =
      /^(like|likes|love|loves)$/.test(near(-1)) && (PRONOUNS.has(near(-2)) || /^do(es)?n't$/.test(near(-2)));
    if (!isLiking || !LIKED.has(near(0))) return null;
    const to = `${near(-1)} ${ingForm(near(0))}`;
    return { from: -1, count: 2, to, why: `بعد از ${near(-1)} فعل ‎-ing می‌گیره.` };
  },
  // "I am not agree", "it isn't matter"
  (near) => {
    const isApart = near(-1) === 'not';
    // With "isn't" the negation is cut off to leave "is". If nothing was cut and there is no
    // separate "not", the sentence is not negative, and the comparison with near(-1) below ends
    // the rule.
    const be = isApart ? near(-2) : near(-1).replace("n't", '');
    if (!NOT_DONE.has(near(0)) || !BE.has(be) || (!isApart && be === near(-1))) return null;
    if (near(0) === 'matter' && !/^(|if|what|how|who|to|for|because)$/.test(near(1))) return null;
    // Saves the subject hidden in a contraction, which lies inside the replaced stretch: "i'm not
    // agree" has "i " here and becomes "i don't agree".
    const short = be.includes("'") ? `${be.slice(0, be.indexOf("'"))} ` : '';
    const isThird = be === 'is' || THIRD.has(short.trim());
    // "was" and "were" begin with w and give "didn't". "we're" does too, and the check for an
    // empty short keeps it in the present: "we don't agree".
    const helper = /^w/.test(be) && short === '' ? "didn't" : isThird ? "doesn't" : "don't";
    return {
      from: isApart ? -2 : -1,
      count: isApart ? 3 : 2,
      to: `${short}${helper} ${near(0)}`,
      why: `${near(0)} خودش فعله؛ منفی‌ش می‌شه ${helper} ${near(0)}.`,
    };
  },
  // "I no trust him"
  (near) => {
    const [subject, verb] = [near(-1), near(1)];
    if (near(0) !== 'no' || !PRONOUNS.has(subject) || !isPlainVerb(verb)) return null;
    const helper = THIRD.has(subject) ? "doesn't" : "don't";
    return { to: helper, why: `فعل رو با ${helper} منفی می‌کنن.` };
  },
  // "I have not money"
  (near) => {
    const subject = near(-2);
    const isThing = /^(any|enough|money|time|a|much|many)$/.test(near(1));
    if (near(0) !== 'not' || !/^(have|has)$/.test(near(-1)) || !PRONOUNS.has(subject) || !isThing) return null;
    const helper = THIRD.has(subject) ? "doesn't" : "don't";
    return { from: -1, count: 2, to: `${helper} have`, why: `نداشتن: ${helper} have.` };
  },
  // "How much it costs?", "Where you live?"
  (near, _isPast, isAsked) => {
    const [asked, subject, verb] = [near(0), near(1), near(2)];
    if (!isAsked || near(-1) !== '') return null;
    const why = 'توی سؤال، فعل کمکی پیش از فاعل میاد.';
    if (asked === 'how' && subject === 'much' && near(2) === 'it' && near(3) === 'costs' && near(4) === '')
      return { count: 4, to: 'how much does it cost', why };
    // After "where" and "what" the sentence must end with the verb. "why" may have more behind it:
    // "why you are late" becomes "why are you late".
    if (!/^(why|where|what)$/.test(asked) || !PRONOUNS.has(subject) || (asked !== 'why' && near(3) !== '')) return null;
    if (/^(am|is|are|was|were|don't|doesn't|didn't|can't)$/.test(verb))
      return { count: 3, to: `${asked} ${verb} ${subject}`, why };
    // For "she lives" the ending moves to the helper, so base is "live"; for "you live" the verb
    // is already plain. The next line tells the two apart by comparing base with verb: the same
    // means "do", different means "does".
    const base =
      THIRD.has(subject) && verb.endsWith('s')
        ? plainFormOf(verb)
        : PLURAL.has(subject) && isPlainVerb(verb)
          ? verb
          : null;
    return base ? { count: 3, to: `${asked} ${base === verb ? 'do' : 'does'} ${subject} ${base}`, why } : null;
  },
  // "I don't know what is your name"
  (near) => {
    const isTold = /^(know|knows|remember|understand|forgot)$/.test(near(-1));
    // near(4) must be empty because the verb is moved behind a single noun: "what is your name"
    // becomes "what your name is". With more words after the noun, that would not be its place.
    if (!isTold || !/^(what|where)$/.test(near(0)) || !/^(is|are)$/.test(near(1)) || near(4) !== '') return null;
    if (!POSSESSIVES.has(near(2)) && near(2) !== 'the') return null;
    if (!kindsOf(near(3)).includes('noun')) return null;
    return {
      count: 4,
      to: `${near(0)} ${near(2)} ${near(3)} ${near(1)}`,
      why: `وسطِ جمله دیگه سؤال نیست، پس ${near(1)} آخر میاد.`,
    };
  },
  // "I and my sister"
  (near) =>
    near(-1) === '' && near(0) === 'i' && near(1) === 'and' && POSSESSIVES.has(near(2)) && isPureNoun(near(3))
      ? { count: 4, to: `${near(2)} ${near(3)} and I`, why: 'به انگلیسی «من» آخر میاد.' }
      : null,
  // "My wife and me argue"
  (near) =>
    near(0) === 'me' &&
    near(-1) === 'and' &&
    near(-3) === 'my' &&
    near(-4) === '' &&
    (isPlainVerb(near(1)) || AUXILIARIES.has(near(1)))
      ? { to: 'I', why: 'وقتی فاعله می‌گیم I.' }
      : null,
  // "I wish I have"
  (near) => {
    const to = near(-2) === 'wish' && /^(i|he|she|we|they|it)$/.test(near(-1)) ? WISHED[near(0)] : undefined;
    return to ? { to, why: `آرزو رو با گذشته می‌گن: ${to}.` } : null;
  },
  // "I live here since 2015", "I know him since 5 years"
  (near) => {
    const lasting = SINCE_THEN[near(0)];
    if (!lasting || !PLURAL.has(near(-1)) || !BEGINS.has(near(-2)) || !lastsSince(near)) return null;
    return { to: `have ${lasting}`, why: `از قبل تا الان: have ${lasting}.` };
  },
  (near) =>
    near(0) === 'since' && AMOUNT.test(near(1)) && UNIT.test(near(2)) && near(3) !== 'ago'
      ? { to: 'for', why: 'برای مدت for میاد؛ since برای زمانِ شروعه.' }
      : null,
  // "He always help me", "my parents always supports me"
  (near, isPast) => {
    const [adverb, subject, verb] = [near(-1), near(-2), near(0)];
    if (!ADVERBS.has(adverb) || isPast) return null;
    if (THIRD.has(subject) && BEGINS.has(near(-3)) && isPlainVerb(verb))
      return { to: thirdPerson(verb), why: `با ${subject} فعل ‎-s می‌گیره.` };
    // The possessive takes one more place, so the clause has to begin at -4 rather than -3: "my
    // parents always supports" has its subject at -2 and "my" at -3.
    const isMany = PLURAL.has(subject) || (POSSESSIVES.has(near(-3)) && isPluralNoun(subject));
    if (!isMany || !BEGINS.has(near(PLURAL.has(subject) ? -3 : -4)) || !/[^s]s$/.test(verb)) return null;
    // Falls back to cutting the last letter, but only if what remains is known as a verb.
    const base = plainFormOf(verb) ?? (kindsOf(verb.slice(0, -1)).includes('verb') ? verb.slice(0, -1) : null);
    return base ? { to: base, why: `با ${written(subject)} فعل ‎-s نمی‌گیره.` } : null;
  },
  // "Our neighbors is noisy"
  (near) => {
    const to = { is: 'are', was: 'were', has: 'have' }[near(0)];
    // An adjective moves the possessive one place back: "our neighbors" has it at -2, "our old
    // neighbors" at -3. The word before it must begin a clause, so "the color of my eyes is" stays
    // as it is, because "of" precedes "my".
    const ownerAt = kindsOf(near(-2)).includes('adjective') ? -3 : -2;
    const isMany =
      /^(my|your|our|his|her|their|the|these|those)$/.test(near(ownerAt)) &&
      BEGINS.has(near(ownerAt - 1)) &&
      isPluralNoun(near(-1));
    return to && isMany ? { to, why: `${near(-1)} جمعه، پس ${to}.` } : null;
  },
  // "She speaks English very good"
  (near) => {
    const isDone = /^(speaks?|cook(s|ing)?|sings?|plays?|drives?|dances?|swims?|sleeps?)$/;
    // "very good" has to end the sentence; in "she cooks very good food" it belongs to the noun.
    // The verb may be one or two places back, which leaves room for "English" in "speaks English
    // very good".
    if (near(0) !== 'very' || near(1) !== 'good' || near(2) !== '' || !(isDone.test(near(-1)) || isDone.test(near(-2))))
      return null;
    return { count: 2, to: 'very well', why: 'وقتی می‌گیم کاری چطور انجام می‌شه: well.' };
  },
  // "I like very much this film"
  (near) =>
    /^(like|love|liked|loved)$/.test(near(0)) &&
    near(1) === 'very' &&
    near(2) === 'much' &&
    /^(this|that|the|my)$/.test(near(3)) &&
    near(5) === ''
      ? { count: 5, to: `${near(0)} ${near(3)} ${near(4)} very much`, why: 'very much آخر میاد.' }
      : null,
  // "He gave me a good advice", "I want a shoes"
  (near) => {
    // The second word has two roles: an adjective in "a good advice", where thing is the noun, but
    // the noun itself in "a shoes", where thing is only what follows.
    const [article, kind, thing] = [near(0), near(1), near(2)];
    if (!/^an?$/.test(article)) return null;
    if (
      /^(advice|information|homework|furniture|equipment|luggage|news)$/.test(thing) &&
      isPlainOrCommon(kind) &&
      goesOn(near(3))
    )
      return { count: 3, to: `some ${kind} ${thing}`, why: `${thing} شمرده نمی‌شه؛ بگو some.` };
    return /^(shoes|trousers|pants|jeans|glasses|scissors|gloves|socks|shorts)$/.test(kind) && goesOn(thing)
      ? { count: 2, to: `a pair of ${kind}`, why: `${kind} جفته: a pair of ${kind}.` }
      : null;
  },
  // "I went with taxi", "I take shower"
  (near) => {
    if (!goesOn(near(1))) return null;
    if (near(-1) === 'with' && /^(taxi|bus|train|car|plane|metro|subway|bicycle)$/.test(near(0)))
      return { from: -1, count: 2, to: `by ${near(0)}`, why: `وسیله‌ی رفت‌وآمد: by ${near(0)}.` };
    return /^(take|takes|took|taking|have|had)$/.test(near(-1)) && /^(shower|bath)$/.test(near(0))
      ? { to: `a ${near(0)}`, why: `می‌گن take a ${near(0)}.` }
      : null;
  },
  // "I am interesting in history"
  (near) => {
    // The subject must be a person, given by a contraction or by the pronoun before "be". "it is
    // interesting in winter" is right and does not match.
    const isPerson =
      /^(am|i'm|he's|she's|we're|they're)$/.test(near(-1)) ||
      (BE.has(near(-1)) && /^(he|she|we|they|you)$/.test(near(-2)));
    return isPerson && near(0) === 'interesting' && near(1) === 'in'
      ? { to: 'interested', why: 'آدم interested می‌شه؛ چیزها interesting هستن.' }
      : null;
  },
  // "I study hard for improve my English"
  (near) =>
    near(0) === 'for' && near(-1) !== '' && isPlainVerb(near(1)) && kindsOf(near(1)).length === 1
      ? { count: 2, to: `to ${near(1)}`, why: `برای گفتنِ هدف: to ${near(1)}.` }
      : null,
  // "because was traffic", "because is late"
  (near) => {
    if (near(-1) !== 'because' || !/^(is|was)$/.test(near(0))) return null;
    // What follows decides the missing subject: "because was traffic" gets "there was", "because
    // is late" gets "it is".
    const subject = /^(a|an|no|many|much|some|traffic)$/.test(near(1)) ? 'there' : 'it';
    return { to: `${subject} ${near(0)}`, why: `فعل به فاعل نیاز داره: ${subject} ${near(0)}.` };
  },
];

/** "friends", "brakes", "children"; not "news" or "maths". */
function isPluralNoun(word: string): boolean {
  // Accepted without the dictionary, so how it lists these two words does not matter.
  if (/^(parents|people)$/.test(word)) return true;
  if (/(ics|maths)$/.test(word)) return false;
  const entry = lookUp(word);
  // The note begins with the Persian word for plural, which also finds forms without "-s", such as
  // "children".
  if (entry?.formNote?.startsWith('جمع')) return true;
  // A plural in "-s" must lead to another entry that is a noun: "friends" leads to "friend". A
  // word that is its own entry is not taken for a plural, and neither is one in "-ss".
  return /[^s']s$/.test(word) && entry !== undefined && entry.word !== word && entry.kinds.includes('noun');
}

/**
 * Looser than isPlainAdjective: being an adjective among other kinds is enough, because the
 * article and the uncountable noun around it already show its role.
 */
const isPlainOrCommon = (word: string) => kindsOf(word).includes('adjective');
