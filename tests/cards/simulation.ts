import { join } from 'node:path';
import Sqlite from 'better-sqlite3';
import type { ActiveResultInput, ActiveSessionWord } from '@/active-words/model/activeWord';
import type { GrammarRoadmap } from '@/api/shapes/grammar';
import type { AuthSession } from '@/core/session/authStore';
import { computeNextSrsState } from '@/grammar/model/schedule';
import type { LeitnerWordRow } from '@/leitner/model/leitnerWord';
import type { ReviewSession } from '@/review/data/reviewSession';
import { parseReviewSessionParams } from '@/review/model/reviewParams';
import type { TestBackend } from '../../backend/testing';
import { Device, type Fate, PassingTime } from './device';

/** What a learner can rightly expect of one word. */
interface Word {
  isSaved: boolean;
  /** Nobody can say: two phones did opposite things at the same time, or an answer was lost. */
  isUnsure: boolean;
  /** Was deleted before: the backend may still have had the old card, with its meaning and its grades. */
  isAgain: boolean;
  meanings: Set<string>;
  gradeCount: number;
  /** How many answers had been lost when it was saved. */
  lostBefore: number;
  deletedOn: Phone | null;
  deletedAtMs: number;
  /** The clock of the phone that deleted it was set, and nobody can say how long ago it was deleted. */
  isMisdated: boolean;
  /** The backend may have a card of it that was not known where it was saved again. */
  hasOtherCard: boolean;
}

/** An account, or a person before the sign-in. */
interface Learner {
  name: string;
  email: string;
  session: AuthSession | null;
  words: Map<string, Word>;
}

interface Phone {
  device: Device;
  /** Whose data is on it. */
  learner: Learner;
  /** Who has left something unsent on it, put aside until their return, with the dates of `schedule`. */
  kept: { learner: Learner; schedule: Phone['schedule'] } | null;
  clockMs: number;
  /** The word that the learner had to do with last. */
  latest: string;
  /** What the learner is doing right now, with what to find out if the app dies in the middle of it. */
  underWay: Set<{ afterDeath: () => void }>;
  /** The review screen, while it is open. */
  review: { session: ReviewSession; leave: () => void } | null;
  /** When grammar concepts and active words come back: nobody but the phone knows. */
  schedule: Map<string, string>;
  /** Words with grades that stand nowhere but in the app's memory. */
  unwritten: Set<Word>;
}

const DAY_MS = 86_400_000;
const PASSWORD = 'simulation-1';
/** A sign-out waits no longer for what is on its way. */
const LONGEST_UPLOAD_MS = 6_000;
const FATES = (['answered', 'answered later', 'answer lost', 'never arrives'] as const).flatMap((fate, index) =>
  Array<Fate>([13, 4, 2, 1][index] ?? 0).fill(fate),
);

/**
 * Two learners use two phones. Everything happens in small steps, in an order that the seed decides: what the learners
 * do, and what becomes of each request. In the end everybody is online, and phones and backend must agree with what the
 * learners have done.
 */
export async function simulate(backend: TestBackend, { operations, seed }: { operations: number; seed: number }) {
  const random = generator(seed);
  const chance = (probability: number) => random() < probability;
  const pick = <T>(list: readonly T[]): T => list[Math.floor(random() * list.length)]!;
  const counts: Record<string, number> = {};
  const count = (what: string, by = 1) => (counts[what] = (counts[what] ?? 0) + by);
  const faults: string[] = [];
  const learners = [await signUp(backend, 'sima', seed), await signUp(backend, 'reza', seed)];
  const concepts = await conceptsOf(backend, learners[0]!);
  const vocabulary = 20 + Math.floor(operations / 20);
  let lostAnswers = 0;
  let isOver = false;

  const phones: Phone[] = [];
  const time = new PassingTime(backend, quiet);
  jest.spyOn(Math, 'random').mockImplementation(generator(seed)); // the app's own
  for (const name of ['one', 'two']) {
    const device = new Device(name, backend);
    const phone: Phone = {
      device,
      learner: newGuest(),
      kept: null,
      clockMs: 0,
      latest: 'word 0',
      underWay: new Set(),
      review: null,
      schedule: new Map(),
      unwritten: new Set(),
    };
    await device.start();
    phones.push(phone);
  }
  const isSignedIn = ({ device }: Phone) => device.app.auth.getState().isAuthenticated;

  /** A learner can leave at any moment, with what they have not sent put aside or without having left anything. */
  function lookWhoHasLeft(phone: Phone) {
    const { device, learner, schedule } = phone;
    if (!learner.session || ownerOf(device) === learner.session.user.id) return;
    const isKept = device.rows('SELECT 1 FROM put_aside').length > 0;
    count(isKept ? 'sign-outs with something unsent' : 'sign-outs with nothing left');
    phone.kept = isKept ? { learner, schedule } : null;
    phone.schedule = new Map();
    phone.learner = newGuest();
    phone.unwritten.clear();
  }

  /** Waits until nothing moves any more: everything that goes on waits for a request. */
  async function quiet() {
    const total = () => phones.reduce((sum, { device }) => sum + device.activity, 0);
    for (let still = 0, before = total(); still < 2; ) {
      await new Promise((resolve) => setImmediate(resolve));
      still = total() === before ? still + 1 : 0;
      before = total();
    }
  }

  async function settleOne(phone: Phone, fate: Fate) {
    const { onTheirWay } = phone.device;
    const [request] = onTheirWay.splice(Math.floor(random() * onTheirWay.length), 1);
    if (!request) return;
    count(`requests: ${fate}`);
    await time.tellBackend();
    time.become(phone);
    if (await request.settle(fate)) lostAnswers += 1;
  }

  /** Answers requests until this is done; the others stay on their way. */
  async function finish(phone: Phone, work: Promise<unknown>) {
    let isDone = false;
    void work.finally(() => (isDone = true));
    for (await quiet(); !isDone; await quiet()) await settleOne(phone, 'answered');
  }

  async function settleAll(phone: Phone) {
    await time.pass(DAY_MS / 24); // also what was to happen later
    for (await quiet(); phone.device.onTheirWay.length > 0; await quiet()) await settleOne(phone, 'answered');
  }

  /** No request is on its way for so long. */
  async function letHoursPass() {
    for (const phone of phones) {
      while (phone.device.onTheirWay.length > 0) {
        await settleOne(phone, pick(['answered', 'answered', 'answer lost', 'never arrives']));
        await quiet();
      }
    }
    await time.pass(Math.floor(random() * 4 * 3_600_000));
  }

  function begin<T>(phone: Phone, work: Promise<T>, onDone: (result: T) => void, afterDeath: () => void) {
    const entry = { afterDeath };
    phone.underWay.add(entry);
    void work.then((result) => {
      if (phone.underWay.delete(entry)) onDone(result);
    });
  }

  function save(phone: Phone) {
    const { device, learner } = phone;
    // A word that waits on another phone for its deletion is the one that two phones can disagree about.
    const given = chance(0.5) && phones.filter((other) => other !== phone && other.learner === learner);
    const [deleted] = (given || []).flatMap((other) => deletedWords(other.device));
    const word = deleted ?? (chance(0.4) ? phone.latest : `word ${Math.floor(random() * vocabulary)}`);
    if (deleted && !rowOf(device, word)) count('words deleted on one phone and saved on the other');
    phone.latest = word;
    const translation = `${learner.name} ${time.now}`;
    const isNewHere = !rowOf(device, word);
    const believe = () => {
      const known = learner.words.get(word);
      if (known?.isSaved) {
        if (isNewHere) {
          known.meanings.add(translation);
          known.hasOtherCard = true;
        }
        return;
      }
      // Another phone may keep the old card, or delete the new one with it.
      const isElsewhere = phones.some(
        (other) =>
          other !== phone &&
          (rowOf(other.device, word) ||
            keptWords(other.device).includes(word) ||
            known?.deletedOn === other ||
            (hasDeletion(other.device, word) && (known?.isMisdated || time.now - (known?.deletedAtMs ?? 0) < 10_000))),
      );
      learner.words.set(word, {
        isSaved: true,
        isUnsure: Boolean(known && (isElsewhere || !isNewHere)),
        isAgain: Boolean(known),
        meanings: new Set([...(known?.meanings ?? []), translation]),
        gradeCount: 0,
        lostBefore: lostAnswers,
        deletedOn: null,
        deletedAtMs: 0,
        isMisdated: false,
        hasOtherCard: known?.isUnsure ?? false,
      });
    };
    if (!isNewHere && !learner.words.has(word)) faults.push(`${learner.name} finds "${word}" on phone ${device.name}`);
    // Some lines and explanations are longer than the backend takes.
    const contextSentence = chance(0.1) ? 'so it goes on '.repeat(200) : undefined;
    const { isFull } = device;
    const input = { word, translation, level: 'new', nextReviewDate: null, contextSentence } as const;
    begin(
      phone,
      device.app.add(device.db, device.queryClient, input),
      (id) => (id !== null ? believe() : isFull || faults.push(`"${word}" could not be saved`)),
      () => rowOf(device, word) && believe(),
    );
  }

  /** Any card on the phone, and what its learner expects of it. */
  function anyCard(phone: Phone, isMeant: (row: LeitnerWordRow) => boolean = () => true) {
    const { device, learner } = phone;
    const rows = device.rows<LeitnerWordRow>('SELECT * FROM leitner_words ORDER BY normalized_word').filter(isMeant);
    const latest = chance(0.4) && rows.find((row) => row.normalized_word === phone.latest);
    const row = latest || (rows.length > 0 ? pick(rows) : null);
    if (row) phone.latest = row.normalized_word;
    const entry = row && learner.words.get(row.normalized_word);
    return row && entry ? { row, entry } : null;
  }

  function grade(phone: Phone) {
    const card = anyCard(phone);
    if (!card) return;
    const { row, entry } = card;
    const { app, db, queryClient } = phone.device;
    const at = new Date().toISOString();
    const work = app.grades.recordGrade(db, row, pick([0, 2, 4, 5]), at).catch(() => phone.unwritten.add(entry));
    const isGraded = () => void (entry.gradeCount += 1);
    begin(phone, work, isGraded, () => hasGrade(phone.device, at) && isGraded());
    if (chance(0.6)) void work.then(() => app.leitner.syncPendingWords(db, queryClient)).catch(() => undefined);
  }

  /** One card after the other, as on the review screen, which may be left at any moment. */
  async function review(phone: Phone) {
    const { device, learner } = phone;
    if (!phone.review) {
      const session = new device.app.ReviewSession(device.db, device.queryClient);
      const params = parseReviewSessionParams({ mode: pick(['due', 'random']) });
      phone.review = { session, leave: session.enter(params, null) };
      await quiet();
    }
    const { session } = phone.review;
    const { queue, turn } = session.store.getState();
    const [head] = queue;
    if (!head || chance(0.05)) return closeReview(phone);
    const entry = learner.words.get(head.normalized_word);
    const isThere = rowOf(device, head.normalized_word)?.id === head.id;
    session.grade(pick(['again', 'hard', 'good', 'easy']));
    if (!entry || !isThere || session.store.getState().turn === turn) return;
    entry.gradeCount += 1;
    if (device.isFull) phone.unwritten.add(entry);
    else phone.unwritten.clear();
    count('cards reviewed on the screen');
  }

  function closeReview(phone: Phone) {
    phone.review?.leave();
    phone.review = null;
  }

  async function practiseGrammar({ device, schedule }: Phone) {
    const { db, queryClient, app } = device;
    const key = pick(concepts);
    try {
      const { interval_days: intervalDays } = await app.grammar.upsertSmartGrammarConcept(db, key);
      const isCorrect = chance(0.7);
      const next = computeNextSrsState({ intervalDays, isCorrect });
      await app.grammar.applySmartGrammarReview(db, key, { ...next, last_result: isCorrect ? 'correct' : 'wrong' });
      schedule.set(key, next.next_review_date);
      app.grammarSync.scheduleSmartGrammarPushSync(db, queryClient);
    } catch (error) {
      if (!device.isFull) throw error;
    }
  }

  async function practiseWord({ device, schedule }: Phone) {
    const cards = device.rows<{ word: string }>('SELECT normalized_word AS word FROM leitner_words ORDER BY word');
    if (cards.length === 0) return;
    const { word } = pick(cards);
    const [row] = device.rows<{ stage: number }>('SELECT stage FROM active_words WHERE word_key = ?', word);
    const practised = { wordKey: word, word, leitnerId: '', stage: row?.stage ?? 0 } as ActiveSessionWord;
    const result = { passed: chance(0.7), verdict: 'good', input: 'text' } satisfies ActiveResultInput;
    try {
      const { nextDue } = await device.app.activeWords.recordActiveWordResult(device.db, practised, result);
      schedule.set(word, nextDue);
    } catch (error) {
      const isGone = !rowOf(device, word); // deleted elsewhere in this very moment
      if (!device.isFull && !isGone) throw error;
    }
  }

  function compareSchedule({ device, schedule }: Phone) {
    const rows = device.rows<{ what: string; due: string }>(
      `SELECT concept_key AS what, next_review_date AS due FROM smart_grammar_queue
       UNION ALL SELECT word_key, next_due FROM active_words`,
    );
    const here = new Map(rows.map(({ what, due }) => [what, due]));
    for (const [what, due] of schedule) {
      count('dates compared');
      if (here.get(what) !== due) faults.push(`"${what}" is due ${here.get(what)} on phone ${device.name}, not ${due}`);
    }
  }

  /** Each word is changed on one phone only: what two do at the same time, nobody can foresee. */
  const isAtHome = (phone: Phone, row: LeitnerWordRow) => phones.indexOf(phone) === numberOf(row) % 2;

  function edit(phone: Phone) {
    const card = anyCard(phone, (row) => isAtHome(phone, row));
    if (!card) return;
    const { row, entry } = card;
    const { db, queryClient, app } = phone.device;
    const meaning = `${phone.learner.name} ${time.now}`;
    const before = [...entry.meanings];
    entry.meanings.add(meaning);
    begin(
      phone,
      app.change.updateCard({ db, queryClient }, row, { type: 'idiom', meaning, meaningMode: 'custom' }),
      (isDone) => {
        // Where the answer to its upload was lost, the backend's older copy may come first.
        const isOnlyCopy = row.is_synced === 1 || (before.length === 1 && entry.lostBefore === lostAnswers);
        const isLatest = rowOf(phone.device, row.normalized_word)?.translation === meaning;
        if (isDone && isOnlyCopy && isLatest && !othersHaveUnsent(phone, row)) entry.meanings = new Set([meaning]);
      },
      () => undefined,
    );
  }

  const othersHaveUnsent = (phone: Phone, row: LeitnerWordRow) =>
    phones.some(
      (other) =>
        other !== phone &&
        (rowOf(other.device, row.normalized_word)?.is_synced === 0 ||
          keptWords(other.device).includes(row.normalized_word)),
    );

  function remove(phone: Phone) {
    const card = anyCard(phone, (row) => isAtHome(phone, row) && numberOf(row) % 4 <= 1);
    if (!card) return;
    const { row, entry } = card;
    const { db, queryClient, app } = phone.device;
    // A card that this phone does not know, or that another has yet to send, is not deleted with this one.
    const isOnlyOne = !othersHaveUnsent(phone, row) && (row.is_synced === 1 || !entry.hasOtherCard);
    entry.isSaved = false;
    entry.deletedOn = phone;
    entry.deletedAtMs = time.now;
    entry.isMisdated = !phone.device.hasNoticed(phone.clockMs);
    begin(
      phone,
      app.change.deleteCard({ db, queryClient }, row),
      (isDone) => {
        entry.deletedOn = null;
        if (!isOnlyOne) entry.isUnsure = true;
        if (!isDone) entry.isSaved = true;
      },
      () => {
        entry.deletedOn = null;
        if (!isOnlyOne) entry.isUnsure = true;
        if (rowOf(phone.device, row.normalized_word)?.id === row.id) entry.isSaved = true;
      },
    );
  }

  async function kill(phone: Phone) {
    phone.device.killWithin(Math.floor(random() * 6));
    pick([save, grade, remove])(phone);
    await quiet();
    await restart(phone);
  }

  async function killLeaving(phone: Phone) {
    phone.device.isFull = false;
    phone.device.killWithin(Math.floor(random() * 150));
    void phone.device.app.logout();
    for (let round = 0; round < 20; round += 1) {
      await quiet();
      await settleOne(phone, 'answered');
    }
    await restart(phone);
  }

  async function restart(phone: Phone) {
    phone.device.isFull = false; // else the app does not start
    phone.review = null;
    forgetUnwritten(phone);
    phone.device.kill();
    for (const { afterDeath } of phone.underWay) afterDeath();
    phone.underWay.clear();
    await phone.device.start();
    lookWhoHasLeft(phone);
  }

  function switchNetwork({ device }: Phone) {
    device.isOnline = !device.isOnline || chance(0.3);
    device.seemsOnline = chance(0.5);
  }

  function setClock(phone: Phone) {
    phone.clockMs = Math.floor((random() - 0.5) * 20) * DAY_MS;
    for (const [word, entry] of [...phone.learner.words, ...(phone.kept?.learner.words ?? [])]) {
      if (!hasDeletion(phone.device, word) && !keptWords(phone.device).includes(word)) continue;
      entry.isMisdated = true;
      if (entry.isSaved) entry.isUnsure = true;
    }
  }

  /** Some don't wait for what is on its way: its answer then comes after they have left. */
  async function signOut(phone: Phone, { isHasty = false } = {}) {
    phone.device.isFull = false;
    closeReview(phone);
    const leaving = phone.device.app.logout();
    if (isHasty) {
      await quiet();
      await time.pass(2 * LONGEST_UPLOAD_MS);
    }
    await finish(phone, leaving);
    lookWhoHasLeft(phone);
  }

  async function signIn(phone: Phone, learner: Learner) {
    const { device, kept, learner: before } = phone;
    device.isFull = false;
    closeReview(phone);
    const isBack = kept?.learner === learner;
    const waited = isBack ? keptWords(device) : [];
    if (kept && !isBack) giveUp(kept.learner, putAside(device));
    if (before.session && before !== learner) giveUp(before, unsent(device));

    const session = await newSession(backend, learner);
    device.keepSession(session);
    // The question for the session may fail, or the app be closed there: then the next start takes the learner in.
    if (!isOver && chance(0.15)) await restart(phone);
    else await finish(phone, device.app.openSession(session));
    if (!isSignedIn(phone)) return; // the start found another learner's data
    if (before !== learner) {
      if (!before.session) inherit(learner, before, waited);
      phone.schedule = new Map([...(before.session ? [] : phone.schedule), ...(isBack ? kept.schedule : [])]);
      phone.learner = learner;
    }
    phone.kept = null;
    device.app.leitner.scheduleLeitnerFullSync(device.db, device.queryClient, 0);
  }

  /** Another learner signs in: what this one has not sent goes for ever. */
  function giveUp({ words }: Learner, lost: { word: string; what: string }[]) {
    for (const { word, what } of lost) {
      const entry = words.get(word);
      if (entry) entry.isUnsure = true;
      count(`${what} thrown away unsent`);
    }
  }

  const expire = ({ learner }: Phone) => backend.control('POST', 'expire-sessions', { email: learner.email });

  for (let step = 0; step < operations; step += 1) {
    const phone = pick(phones);
    if (chance(0.25)) await letHoursPass();
    else await time.pass(Math.floor(random() * 1_000));
    for (const each of phones) lookWhoHasLeft(each); // the backend may have ended the session
    time.become(phone);
    const { db, queryClient, app, onTheirWay } = phone.device;
    const [what, act] = choose<() => unknown>(random, [
      [14, 'save', () => save(phone)],
      [6, 'grade', () => grade(phone)],
      [6, 'edit', () => edit(phone)],
      [8, 'delete', () => remove(phone)],
      [8, 'push', () => app.leitner.syncPendingWords(db, queryClient).catch(() => undefined)],
      [4, 'full sync', () => app.leitner.scheduleLeitnerFullSync(db, queryClient, 0)],
      [40, 'wait for a request', () => onTheirWay.length > 0 && settleOne(phone, pick(FATES))],
      [20, 'review', () => review(phone)],
      [3, 'practise grammar', () => practiseGrammar(phone)],
      [3, 'practise a word', () => practiseWord(phone)],
      [1, 'fill or free the storage', () => (phone.device.isFull = !phone.device.isFull && chance(0.5))],
      [3, 'go offline or online', () => switchNetwork(phone)],
      [2, 'kill the app', () => kill(phone)],
      [1, 'change the clock', () => setClock(phone)],
      [0.6, 'sign out', () => isSignedIn(phone) && signOut(phone, { isHasty: chance(0.5) })],
      [0.3, 'kill the app during a sign-out', () => isSignedIn(phone) && killLeaving(phone)],
      [0.2, 'end the session', () => isSignedIn(phone) && expire(phone)],
      [3, 'sign in', () => !isSignedIn(phone) && signIn(phone, (chance(0.8) && lastLearner(phone)) || pick(learners))],
    ]);
    count(what);
    // What the learner does and what synchronises goes on while the next things happen.
    const goesOn = ['save', 'grade', 'edit', 'delete', 'push', 'full sync'].includes(what);
    const work = act();
    if (!goesOn) await work;
    await quiet();
  }

  isOver = true;
  for (const phone of phones) {
    phone.device.isOnline = true;
    phone.device.isFull = false;
    await settleAll(phone);
    // Whoever was turned out comes back first, for what the phone still keeps; what a guest did needs somebody, too.
    for (let times = 0; times < 2; times += 1) {
      const learner = lastLearner(phone) ?? pick(learners);
      if (!isSignedIn(phone)) await signIn(phone, learner);
      await settleAll(phone);
      compareSchedule(phone);
      await signOut(phone);
    }
    for (const { word, what } of putAside(phone.device)) {
      if (what !== 'grades') faults.push(couldNotSend(phone.device, word, what));
    }
  }

  const store = new Sqlite(join(backend.dataFolder, 'noka.db'), { readonly: true });
  for (const learner of learners) {
    const userId = learner.session?.user.id;
    const cards = store
      .prepare<unknown[], { id: string; word: string; translation: string; grades: number }>(
        `select id, word_key as word, translation,
           (select count(*) from flashcard_grade where flashcard_id = flashcard.id) as grades
         from flashcard where user_id = ? order by word_key`,
      )
      .all(userId);
    for (const phone of phones) {
      await signIn(phone, learner);
      await settleAll(phone);
      const here = phone.device.rows<object>(
        'SELECT word_id AS id, normalized_word AS word, translation FROM leitner_words ORDER BY normalized_word',
      );
      const there = cards.map(({ grades: _grades, ...card }) => card);
      if (JSON.stringify(here) !== JSON.stringify(there)) {
        const differing = (one: object[], other: object[]) => {
          const known = new Set(other.map((card) => JSON.stringify(card)));
          return one.map((card) => JSON.stringify(card)).filter((card) => !known.has(card));
        };
        faults.push(
          `phone ${phone.device.name} shows ${learner.name} ${differing(here, there)}, the backend ${differing(there, here)}`,
        );
      }
      await signOut(phone);
    }
    for (const { word } of cards) {
      if (!learner.words.has(word)) faults.push(`${learner.name} has "${word}" without having saved it`);
    }
    for (const [word, entry] of learner.words) {
      const card = cards.find((candidate) => candidate.word === word);
      const what = `${learner.name}'s "${word}"`;
      if (card && !entry.meanings.has(card.translation)) faults.push(`${what} means "${card.translation}"`);
      if (entry.isUnsure) continue;
      count(entry.isSaved ? 'cards compared' : 'deletions compared');
      if (Boolean(card) !== entry.isSaved) faults.push(`${what} is ${card ? 'back' : 'lost'}`);
      if (!card || !entry.isSaved || entry.isAgain) continue;
      count('grades compared', entry.gradeCount);
      if (card.grades !== entry.gradeCount) {
        faults.push(`${what} got ${entry.gradeCount} grades, the backend has ${card.grades}`);
      }
      if (entry.meanings.size === 1) count('meanings compared');
    }
  }
  store.close();
  time.stop();
  return { faults, counts };
}

const ownerOf = (device: Device) =>
  device.rows<{ user_id: string | null }>('SELECT user_id FROM data_owner')[0]?.user_id;

/** An app that dies at once has not noted it anywhere. */
const hasGrade = (device: Device, at: string) =>
  device.hasNoted(at) || device.rows('SELECT 1 FROM leitner_words WHERE last_reviewed_at = ?', at).length > 0;

/** But for grades, which stay behind where another phone has deleted the card. */
const couldNotSend = (device: Device, word: string, what: string) =>
  `phone ${device.name} could not send "${word}": ${what}`;

const rowOf = (device: Device, word: string) =>
  device.rows<LeitnerWordRow>('SELECT * FROM leitner_words WHERE normalized_word = ?', word)[0];

/** Whose deletion the backend has not answered yet. */
const deletedWords = (device: Device) =>
  device.rows<{ word: string }>('SELECT word_key AS word FROM leitner_deleted_cards').map(({ word }) => word);
const hasDeletion = (device: Device, word: string) => deletedWords(device).includes(word);

const putAside = (device: Device) =>
  device
    .rows<{ rows: string }>("SELECT rows FROM put_aside WHERE place IN ('leitner_words', 'leitner_deleted_cards')")
    .flatMap(({ rows }) => JSON.parse(rows) as (LeitnerWordRow | { word_key: string })[])
    .map((row) =>
      'word_key' in row
        ? { word: row.word_key, what: 'deletions' }
        : { word: row.normalized_word, what: row.is_synced ? 'grades' : 'cards' },
    );
const keptWords = (device: Device) => putAside(device).map(({ word }) => word);

const unsent = (device: Device) =>
  device.rows<{ word: string; what: string }>(`
    SELECT normalized_word AS word, iif(is_synced, 'grades', 'cards') AS what FROM leitner_words
    WHERE is_synced = 0 OR needs_review_sync = 1
    UNION ALL SELECT word_key, 'deletions' FROM leitner_deleted_cards`);

function forgetUnwritten({ unwritten }: Phone): void {
  for (const entry of unwritten) entry.isUnsure = true;
  unwritten.clear();
}

const numberOf = (row: LeitnerWordRow) => Number(row.normalized_word.split(' ')[1]);

const newGuest = (): Learner => ({ name: 'guest', email: '', session: null, words: new Map() });

const lastLearner = ({ learner, kept }: Phone) => (learner.session ? learner : kept?.learner);

/** What a guest did belongs to the first who signs in. A card that was kept takes the place of the guest's. */
function inherit(learner: Learner, guest: Learner, kept: string[]): void {
  for (const [word, entry] of guest.words) {
    const own = learner.words.get(word);
    if (!own) {
      learner.words.set(word, entry);
      continue;
    }
    own.isUnsure ||= entry.isUnsure || own.isSaved !== entry.isSaved || kept.includes(word);
    own.isAgain ||= entry.isAgain;
    own.gradeCount += entry.gradeCount;
    own.hasOtherCard = true;
    for (const meaning of entry.meanings) own.meanings.add(meaning);
  }
}

async function signUp(backend: TestBackend, name: string, seed: number): Promise<Learner> {
  const learner: Learner = { name, email: `${name}-${seed}@noka.example`, session: null, words: new Map() };
  await backend.ask('POST', '/api/auth/sign-up/email', { name, email: learner.email, password: PASSWORD });
  await newSession(backend, learner);
  return learner;
}

async function conceptsOf(backend: TestBackend, { session }: Learner): Promise<string[]> {
  const token = session?.session.token ?? '';
  const { body } = await backend.ask<{ data: GrammarRoadmap }>('GET', '/api/v1/grammar/roadmap', undefined, token);
  return (body.data.acts ?? []).flatMap((act) => (act.concepts ?? []).map((concept) => concept.concept_key));
}

async function newSession(backend: TestBackend, learner: Learner): Promise<AuthSession> {
  const credentials = { email: learner.email, password: PASSWORD };
  const { body } = await backend.ask<{ token: string; user: { id: string } }>(
    'POST',
    '/api/auth/sign-in/email',
    credentials,
  );
  const expiresAt = new Date(Date.UTC(2100, 0)).toISOString();
  learner.session = { session: { id: body.token, token: body.token, expiresAt }, user: body.user };
  return learner.session;
}

/** Random numbers from 0 to 1, the same for the same seed. */
function generator(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4_294_967_296;
  };
}

function choose<T>(random: () => number, options: [weight: number, name: string, value: T][]): [string, T] {
  let left = random() * options.reduce((sum, [weight]) => sum + weight, 0);
  for (const [weight, name, value] of options) {
    left -= weight;
    if (left < 0) return [name, value];
  }
  throw new Error('No option');
}
