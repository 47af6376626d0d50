/*
 * Holds the grammar and spelling checks for learners' English as a table of small functions. Each
 * one reads the words around a position through `near`, where 0 is the word itself and negative
 * distances lie before it, and gives either null or a replacement with its reason in Persian. A
 * reach past the sentence's parts gives an empty word, so comparing with '' tests for a start or
 * an end. Word lists and form builders come from correctionWords, base forms and inflections from
 * the dictionary. The rules keep no state between calls, and in doubtful cases they mostly return
 * null.
 */
import { lookUp, pastOf, pluralOf } from './dictionary';
import {
  ACTIONS,
  AUXILIARIES,
  CAUSES,
  DO,
  IRREGULAR,
  MODAL,
  NUMBERS,
  PAST_WANTED,
  PLURAL,
  PRONOUNS,
  SAME_PARTICIPLE,
  SAME_PAST,
  SILENT_H,
  STATES,
  THIRD,
  UNCOUNTED,
  VOWEL_SOUND,
  ingForm,
  isCountedNoun,
  isPlainVerb,
  isPureNoun,
  isVerbAfter,
  kindsOf,
  plainFormOf,
  thirdPerson,
  written,
  type Rule,
} from './correctionWords';
import { LEARNT_PHRASES, MISWRITTEN } from './learntPhrases';

// Each looks at a word and its neighbours.

export const RULES: Rule[] = [
  // "yesterday I go"
  (near, isPast) => {
    const [subject, verb] = [near(-1), near(0)];
    if (!isPast || !PRONOUNS.has(subject) || !isVerbAfter(subject, verb)) return null;
    // State verbs may still hold now, and for verbs such as "hit" or "come" the plain form can be
    // right beside a past time, so neither is changed.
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
    // Longer phrases are tried first, so a pattern that needs four words wins over one that fits
    // two of them. Near the end the missing words are empty, which leaves trailing spaces in the
    // phrase.
    for (const count of [4, 3, 2]) {
      const phrase = Array.from({ length: count }, (_, distance) => near(distance)).join(' ');
      const rule = LEARNT_PHRASES.find(([pattern]) => pattern.test(phrase));
      if (rule) {
        const [pattern, replacement, why] = rule;
        // In `to`, the pattern's own groups are filled in; in `why`, $1 stands for the first word
        // of the phrase instead.
        return { count, to: phrase.replace(pattern, replacement), why: why.replace('$1', near(0)) };
      }
    }
    return null;
  },
  (near) =>
    UNCOUNTED.has(near(0)) ? { to: near(0).slice(0, -1), why: `${near(0).slice(0, -1)} جمع بسته نمی‌شه.` } : null,
  (near) => {
    const [article, next] = [near(0), near(1)];
    // The next word must have at least two characters, so "a b" is passed over, and so is an
    // article that follows another.
    if (!/^an?$/.test(article) || /^an?$/.test(near(-1)) || !/^[a-z][a-z'-]/.test(next)) return null;
    // Sound decides, not spelling: "university" is kept out of VOWEL_SOUND by its "univ" and takes
    // "a", while "hour" takes "an" through SILENT_H.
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
    // In a question the helper stands before the pronoun: for "did you saw", `near(-2)` is "did".
    // It has to be the first word.
    const isAsked = PRONOUNS.has(near(-1)) && (DO.has(near(-2)) || MODAL.has(near(-2))) && near(-3) === '';
    const isDenied = near(-1) === 'not' && (DO.has(near(-2)) || MODAL.has(near(-2)));
    const helper = isAsked || isDenied ? near(-2) : near(-1);
    const isHelped =
      isAsked ||
      isDenied ||
      /^(didn't|doesn't|don't|can't|can|could|couldn't|will|won't|would|should|must)$/.test(helper);
    // "The will says so": a noun.
    const isNoun = /^(the|a|his|her|my|free)$/.test(near(-2));
    // `plainFormOf` gives null for a verb that is already plain, so a correct "didn't go" yields
    // no fix.
    const base = isHelped && !isNoun ? plainFormOf(near(0)) : null;
    return base ? { to: base, why: `بعد از ${helper} شکل ساده‌ی فعل میاد.` } : null;
  },
  // "I want to went"
  (near) => {
    // Only after these verbs is "to" sure to want a verb; elsewhere a noun may follow it, as in
    // "thanks to friends".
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
    // The object can be moved only when it is one word that ends the sentence: "explained me the
    // lesson" becomes "explained the lesson to me". With a longer object just "to" is put in, and
    // the rest stays where it is.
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
    // Both openings need the word to be a plain verb, so a noun after "forward to" is kept.
    // "Forward" keeps its "to" ("forward to seeing"), while "enjoy to swim" loses it ("enjoy
    // swimming").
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
    // When the dictionary lists the -ing word under itself, `base` equals `word` and there is no
    // verb to go back to.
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
    // Before a noun the article belongs to that noun, as in "an advice column"; an adjective may
    // lead to one.
    if (near(2) !== '' && /noun|adjective/.test(kindsOf(near(2)).join())) return null;
    return { count: 2, to: `some ${near(1)}`, why: `${near(1)} شمرده نمی‌شه؛ بگو some ${near(1)}.` };
  },
  // "buyed"
  (near) => {
    const word = near(0);
    const base = /ed$/.test(word) ? lookUp(word)?.word : undefined;
    // The verbs in IRREGULAR don't form their past with -ed, so such a form of one of them is a
    // mistake.
    if (!base || !IRREGULAR.has(base)) return null;
    return { to: pastOf(base), why: `گذشته‌ی ${base} می‌شه ${pastOf(base)}.` };
  },
  // "my friends likes it"
  (near) => {
    const [subject, verb] = [near(-1), near(0)];
    // With the possessive at the very start, "one of my friends likes it" is not touched. The
    // single final s keeps out words like "boss".
    if (!/^(my|the|his|her|our|their)$/.test(near(-2)) || near(-3) !== '' || !/[^s]s$/.test(subject)) return null;
    if (AUXILIARIES.has(verb)) return null;
    const noun = lookUp(subject);
    const base = verb.endsWith('s') ? plainFormOf(verb) : null;
    // A subject that is its own dictionary entry may be a singular ending in s. If the verb's base
    // can be a noun too, its -s may only mark a plural.
    if (!base || !noun || noun.word === subject || !noun.kinds.includes('noun') || kindsOf(base).includes('noun'))
      return null;
    return { from: -1, count: 2, to: `${subject} ${base}`, why: `${subject} جمعه و فعلش ‎-s نمی‌گیره.` };
  },
  // "I'm work in a bank"
  (near) => {
    const be = near(-1);
    const isBe = /^(i'm|we're|they're|you're)$/.test(be) || (/^(am|are)$/.test(be) && PLURAL.has(near(-2)));
    // The short list ACTIONS is enough here, without asking for the word's kinds. It reaches verbs
    // that can also be nouns, which the next rule refuses.
    if (!isBe || !ACTIONS.has(near(0))) return null;
    return { from: -1, count: 2, to: `${be} ${ingForm(near(0))}`, why: `بعد از ${written(be)} فعل ‎-ing می‌گیره.` };
  },
  // "I am agree", "she is go"
  (near) => {
    const [be, verb] = [near(-1), near(0)];
    // "The house was rebuild" lacks another form.
    const wasDoing = /^(was|were)$/.test(be) && /^(i|he|she|we|they|you)$/.test(near(-2));
    if (!wasDoing && !/^(am|is|are|i'm|he's|she's|we're|they're|you're)$/.test(be)) return null;
    // "What they do is help" rightly has a plain verb after "is".
    if (/^(do|did|does)$/.test(near(-2))) return null;
    if (!isPlainVerb(verb) || kindsOf(verb).length > 1 || SAME_PARTICIPLE.has(verb)) return null;
    if (!STATES.has(verb))
      return { from: -1, count: 2, to: `${be} ${ingForm(verb)}`, why: `بعد از ${written(be)} فعل ‎-ing می‌گیره.` };
    // A contraction holds the subject as well, which must survive when "be" goes: "he's agree"
    // gives "he ", then "he agrees". For "am agree" the subject lies outside the replaced words,
    // so this stays empty.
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
    // "have" is let in by name because `isPlainVerb` turns auxiliaries away. A verb like "hit" may
    // already be a past: "she hit".
    if ((!isVerbAfter(subject, verb) && verb !== 'have') || SAME_PAST.has(verb)) return null;
    // "They insist that she stay"
    if (near(-2) === 'that' && /^(insist|suggest|request|demand|recommend|ask|importan|necessar)/.test(near(-3)))
      return null;
    // After "does", "make" or "and" the plain form can be right: "does she want", "make it work",
    // "you and she want".
    const isPronoun = THIRD.has(subject) && !AUXILIARIES.has(near(-2)) && !CAUSES.has(near(-2)) && near(-2) !== 'and';
    const isNoun =
      /^(my|his|her|our|their)$/.test(near(-2)) && near(-3) === '' && isPureNoun(subject) && kindsOf(verb).length === 1;
    // These nouns are singular in form but can take a plural verb: "my family want".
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
    // A listed noun that already ends in s, such as "series", may be its own plural.
    if (near(0).endsWith('s')) return null;
    // "two hour flights", "three car parks"
    const next = kindsOf(near(1));
    // The counted noun may come later, so an unknown word, a noun or an adjective behind this one
    // stops the rule.
    if (near(1) !== '' && (next.length === 0 || next.includes('noun') || next.includes('adjective'))) return null;
    const to = pluralOf(near(0));
    // For "one of my friend" the word before is "my", so the fix reads "my friends" and "one of"
    // stays untouched.
    return { from: -1, count: 2, to: `${near(-1)} ${to}`, why: `بعد از ${near(-1)} اسم جمع میاد.` };
  },
  // "the the"
  (near) =>
    near(0) === near(1) && /^(the|a|an|to|i|is|of|and|my)$/.test(near(0))
      ? { count: 2, to: near(0), why: 'این کلمه دو بار اومده.' }
      : null,
];
