import type { LeitnerWordRow } from '@/leitner/model/leitnerWord';
import { CardBackend } from './cardBackend';
import { Device } from './device';
import { PassingTime, quiet } from './passingTime';

/** What a learner can rightly expect of one word. */
interface Word {
  /** Whether it has a card. Null: nobody can say, as two phones did different things and did not know of each other. */
  isSaved: boolean | null;
  /** Any of these may stand on the card. */
  meanings: Set<string>;
  /** NaN: nobody can say. */
  gradeCount: number;
  /** When it was deleted last, or 0. Infinity: no phone can say any more. */
  deletedAt: number;
  /** How often it was saved, changed or deleted. */
  changeCount: number;
  /** All that has happened to it, oldest first. */
  history: string[];
}

interface Learner {
  name: string;
  words: Map<string, Word>;
}

interface Phone {
  device: Device;
  /** Who holds it, signed in or not. */
  learner: Learner;
  /** What the learner is doing with which word, and what to find out when that has ended or the app has died. */
  underWay: Map<(result?: unknown) => void, string>;
  /** Words with grades that a full storage may not have taken: they stand in the app's memory. */
  unwritten: Set<Word>;
}

const VOCABULARY = 40;
/** After so many operations everybody is online for a while. */
const ROUND = 200;
const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;
/** What is on its way for so long arrives no more. */
const LONGEST_WAY_MS = 2 * 60_000;

/**
 * Two learners have two phones, which they also hand to each other. The seed decides what they do and what goes wrong. From
 * time to time everybody is online for a while: then the backend must have what they have saved, with its latest meaning
 * and every grade, and the phones must show the same.
 */
export async function simulate({ operations, seed }: { operations: number; seed: number }) {
  const random = generator(seed);
  const chance = (probability: number) => random() < probability;
  const pick = <T>(list: readonly T[]): T | undefined => list[Math.floor(random() * list.length)];
  const counts: Record<string, number> = {};
  const count = (what: string, by = 1) => (counts[what] = (counts[what] ?? 0) + by);
  const faults: string[] = [];
  /** The word that somebody had to do with last: much happens to it at the same time. */
  let latest = 'word 0';

  const time = new PassingTime();
  const learners: Learner[] = ['sima', 'reza'].map((name) => ({ name, words: new Map() }));
  const backend = new CardBackend((name, word, what) => {
    const entry = learners.find((learner) => learner.name === name)?.words.get(word);
    if (entry) tell(entry, what);
  });
  const phones: Phone[] = ['one', 'two'].map((name) => ({
    device: new Device(name, random, (address, request) => backend.answer(name, address, request, new Date(time.now))),
    learner: learners[0]!,
    underWay: new Map(),
    unwritten: new Set(),
  }));

  const tell = (entry: Word, what: string) => entry.history.push(`${new Date(time.now).toISOString()} ${what}`);
  const fail = (fault: string, entry?: Word) => faults.push([fault, ...(entry?.history ?? [])].join('\n  '));

  /** Notes a change that the learner makes. Gives whether it is still the latest. */
  function change({ device, learner }: Phone, entry: Word, what: string): () => boolean {
    tell(entry, `${learner.name} ${what} on phone ${device.name}`);
    const number = (entry.changeCount += 1);
    return () => entry.changeCount === number;
  }

  /** `onEnd` also runs when the app dies in the middle of it, without a result, and reads off the disk what came of it. */
  function begin<T>(phone: Phone, word: string, work: Promise<T>, onEnd: (result?: T) => void) {
    const end = onEnd as (result?: unknown) => void;
    phone.underWay.set(end, word);
    void work.then((result) => phone.underWay.delete(end) && end(result));
  }

  function save(phone: Phone) {
    const { device, learner } = phone;
    const deletedElsewhere = phones
      .filter((other) => other !== phone)
      .flatMap((other) => waitingOn(other, learner).deletions)
      .filter((word) => !cardOn(device, word));
    const word =
      (chance(0.5) && pick(deletedElsewhere)) || (chance(0.4) ? latest : `word ${Math.floor(random() * VOCABULARY)}`);
    if (cardOn(device, word)) return;
    latest = word;
    const { app, db, queryClient, isFull } = device;
    const translation = `${learner.name} ${time.now}`;
    // Some lines and explanations are longer than the backend takes.
    const contextSentence = chance(0.1) ? 'so it goes on '.repeat(200) : undefined;
    const input = { word, translation, level: 'new', nextReviewDate: null, contextSentence } as const;
    begin(phone, word, app.add(db, queryClient, input), (id) => {
      if (id === null && !isFull) fail(`"${word}" could not be saved`);
      if (!cardOn(device, word)) return;
      const entry = learner.words.get(word) ?? newWord();
      learner.words.set(word, entry);
      change(phone, entry, `saves it as "${translation}"`);
      entry.meanings.add(translation); // the backend may still have the older card, and keep its meaning
      entry.isSaved = true;
      if (!deletedElsewhere.includes(word)) return;
      count('words saved while another phone has yet to delete them');
      // A deletion that is just on its way takes the new card along.
      if (time.now - entry.deletedAt < LONGEST_WAY_MS) entry.isSaved = null;
    });
  }

  /** Any card on the phone, and what its learner expects of it. */
  function anyCard({ device, learner, underWay }: Phone, isMeant: (number: number) => boolean = () => true) {
    const busy = [...underWay.values()];
    const cards = device
      .rows<LeitnerWordRow>('SELECT * FROM leitner_words ORDER BY normalized_word')
      .filter(({ normalized_word: word }) => isMeant(Number(word.split(' ')[1])) && !busy.includes(word));
    const row = (chance(0.4) && cards.find((card) => card.normalized_word === latest)) || pick(cards);
    if (!row) return null;
    latest = row.normalized_word;
    const entry = learner.words.get(latest);
    if (entry && row.translation.startsWith(learner.name)) return { row, entry };
    fail(`phone ${device.name} shows ${learner.name} "${latest}" with the meaning "${row.translation}"`, entry);
    return null;
  }

  function grade(phone: Phone) {
    const card = anyCard(phone);
    if (!card) return;
    const { row, entry } = card;
    const { device } = phone;
    const { app, db, queryClient, isFull } = device;
    const at = new Date().toISOString();
    const work = app.recordGrade(db, row, pick([0, 2, 4, 5])!, at).then(
      () => true,
      () => isFull, // then it is written later
    );
    if (isFull) phone.unwritten.add(entry);
    begin(phone, row.normalized_word, work, (isGiven = hasGrade(device, at)) => {
      if (!isGiven) return;
      tell(entry, `${phone.learner.name} grades it on phone ${device.name}`);
      entry.gradeCount += 1;
      app.leitner.scheduleLeitnerPushSync(db, queryClient);
    });
  }

  /** Whether a phone has all that there is of a word. A card that another has yet to send does not change with this one. */
  function isOnlyCard({ learner }: Phone, row: LeitnerWordRow): boolean {
    const there = backend.cardsOf(learner.name).find(({ word }) => word === row.normalized_word);
    const isKnown = !there || there.id === row.word_id || there.client_card_id === row.id;
    const others = phones.flatMap((phone) => waitingOn(phone, learner).cards);
    return isKnown && !others.some((card) => card.normalized_word === row.normalized_word && card.id !== row.id);
  }

  /** Each word is changed on one phone only: what two do at the same time, nobody can foresee. */
  function edit(phone: Phone) {
    const card = anyCard(phone, (number) => phones.indexOf(phone) === number % 2);
    if (!card) return;
    const { row, entry } = card;
    const { app, db, queryClient } = phone.device;
    const meaning = `${phone.learner.name} ${time.now}`;
    const isConfirmed = row.is_synced === 1 && isOnlyCard(phone, row);
    const isLatest = change(phone, entry, `changes it to "${meaning}"`);
    entry.meanings.add(meaning);
    const values = { type: 'idiom', meaning, meaningMode: 'custom' } as const;
    begin(phone, row.normalized_word, app.change.updateCard({ db, queryClient }, row, values), (isDone) => {
      if (isDone && isConfirmed && isLatest()) entry.meanings = new Set([meaning]);
    });
  }

  /** Half of the words stay, so that their grades can be counted. */
  function remove(phone: Phone) {
    const card = anyCard(phone, (number) => number % 4 < 2);
    if (!card) return;
    const { row, entry } = card;
    const { app, db, queryClient } = phone.device;
    const before = entry.isSaved;
    const isLatest = change(phone, entry, 'deletes it');
    entry.isSaved = isOnlyCard(phone, row) ? false : null;
    entry.deletedAt = Math.max(entry.deletedAt, time.now);
    begin(phone, row.normalized_word, app.change.deleteCard({ db, queryClient }, row), () => {
      if (cardOn(phone.device, row.normalized_word)?.id !== row.id) return;
      tell(entry, 'it could not be deleted, and is put back');
      entry.isSaved = isLatest() ? before : null;
    });
  }

  async function restart(phone: Phone) {
    phone.device.isFull = false; // else the app does not start
    phone.device.kill();
    for (const end of phone.underWay.keys()) end();
    phone.underWay.clear();
    for (const entry of phone.unwritten) entry.gradeCount = NaN;
    phone.unwritten.clear();
    await time.finish(phone.device.start());
  }

  async function killDuring(phone: Phone, steps: number, act: () => unknown) {
    phone.device.killWithin(Math.floor(random() * steps));
    act();
    await time.pass(random() * 10_000);
    await restart(phone);
  }

  /**
   * The phone hears from the backend at once: before, it cannot know that its clock was set. What it has yet to delete
   * may then count as deleted later than it was, and take along what was saved elsewhere since.
   */
  function setClock(phone: Phone) {
    const { device } = phone;
    device.clockMs = Math.floor((random() - 0.5) * 20) * DAY_MS;
    device.app.compareClocks(new Date(time.now).toUTCString(), Date.now());
    for (const learner of learners) {
      for (const word of waitingOn(phone, learner).deletions) {
        const entry = learner.words.get(word);
        if (!entry) continue;
        entry.deletedAt = Infinity;
        if (entry.isSaved) entry.isSaved = null;
      }
    }
  }

  async function signIn(phone: Phone) {
    const { device, learner } = phone;
    const session = backend.openSession(learner.name);
    device.keepSession(session);
    // The app may be closed before it takes them in: then the next start does.
    if (chance(0.15)) return restart(phone);
    await time.finish(device.app.openSession(session));
    device.synchronise();
  }

  async function signOut(phone: Phone) {
    await time.finish(phone.device.app.logout());
    // A full phone can put nothing aside: the next one has to make room.
    if (!phone.device.isFull && chance(0.3)) phone.learner = pick(learners)!;
  }

  for (const { device } of phones) await time.as(device, () => time.finish(device.start()));

  async function doSomething() {
    await time.pass(1 + random() * (chance(0.1) ? 6 * HOUR_MS : 2_000));
    const phone = pick(phones)!;
    const { device } = phone;
    const { app, db, queryClient, isSignedIn } = device;
    const [what, act] = choose<() => unknown>(random, [
      [14, 'save', () => save(phone)],
      [12, 'grade', () => grade(phone)],
      [6, 'edit', () => edit(phone)],
      [8, 'delete', () => remove(phone)],
      [4, 'push', () => void app.leitner.syncPendingWords(db, queryClient).catch(() => undefined)],
      [8, 'full sync', () => isSignedIn && app.leitner.scheduleLeitnerFullSync(db, queryClient, 0)],
      [1, 'fill or free the storage', () => (device.isFull ? time.finish(device.makeRoom()) : (device.isFull = true))],
      [3, 'another network', () => (device.network = pick(['good', 'bad', 'bad', 'leads nowhere', 'none'])!)],
      [2, 'kill the app', () => killDuring(phone, 6, () => pick([save, grade, remove])!(phone))],
      [1, 'change the clock', () => !device.isFull && setClock(phone)],
      [1, 'sign out', () => isSignedIn && signOut(phone)],
      [0.5, 'kill the app during a sign-out', () => isSignedIn && killDuring(phone, 150, () => app.logout())],
      [0.5, 'end the session', () => backend.endSessions(phone.learner.name)],
      [isSignedIn ? 0 : 8, 'sign in', () => signIn(phone)],
    ]);
    count(what);
    await time.as(device, async () => act());
    await quiet();
  }

  /** The learner is online with the phone for an hour. */
  async function visit(phone: Phone, learner: Learner) {
    const { device } = phone;
    Object.assign(device, { network: 'good', isFull: false });
    await time.as(device, async () => {
      await time.finish(device.app.logout());
      phone.learner = learner;
      await signIn(phone);
      await time.pass(HOUR_MS);
    });
  }

  function comparePhone({ device, learner }: Phone) {
    const there = new Map(backend.cardsOf(learner.name).map((card) => [card.word, `${card.id} ${card.translation}`]));
    const rows = device.rows<LeitnerWordRow>('SELECT * FROM leitner_words');
    const here = new Map(rows.map((row) => [row.normalized_word, `${row.word_id} ${row.translation}`]));
    for (const word of new Set([...here.keys(), ...there.keys()])) {
      const [shown, known] = [here.get(word), there.get(word)];
      if (shown === known) continue;
      fail(`phone ${device.name} has "${word}" as ${shown}, the backend as ${known}`, learner.words.get(word));
    }
  }

  function compareBackend({ name, words }: Learner) {
    const cards = new Map(backend.cardsOf(name).map((card) => [card.word, card]));
    for (const word of cards.keys()) if (!words.has(word)) fail(`${name} has "${word}" without having saved it`);
    for (const [word, entry] of [...words]) {
      const card = cards.get(word);
      const what = `${name}'s "${word}"`;
      if (entry.isSaved !== null) {
        count(entry.isSaved ? 'cards compared' : 'deletions compared');
        if (entry.isSaved !== Boolean(card)) fail(`${what} is ${card ? 'back' : 'lost'}`, entry);
      }
      words.delete(word);
      if (!card) continue;
      if (!entry.meanings.has(card.translation)) fail(`${what} means "${card.translation}"`, entry);
      if (entry.meanings.size === 1) count('meanings compared');
      if (entry.deletedAt === 0 && !Number.isNaN(entry.gradeCount)) {
        count('grades compared', entry.gradeCount);
        if (card.gradeCount !== entry.gradeCount) {
          fail(`${what} got ${entry.gradeCount} grades, the backend has ${card.gradeCount}`, entry);
        }
      }
      words.set(word, { ...newWord(), meanings: new Set([card.translation]), gradeCount: card.gradeCount });
    }
  }

  for (let step = 1; step <= operations && faults.length === 0; step += 1) {
    await doSomething();
    if (step % ROUND > 0 && step < operations) continue;
    for (const phone of phones) await visit(phone, phone.learner); // what was made on it without a sign-in is theirs
    for (const learner of learners) for (const phone of phones) await visit(phone, learner);
    for (const learner of learners) {
      for (const phone of phones) {
        await visit(phone, learner);
        comparePhone(phone);
      }
      compareBackend(learner);
    }
  }
  return { faults, counts };
}

const newWord = (): Word => ({
  isSaved: true,
  meanings: new Set(),
  gradeCount: 0,
  deletedAt: 0,
  changeCount: 0,
  history: [],
});

const cardOn = (device: Device, word: string) =>
  device.rows<LeitnerWordRow>('SELECT * FROM leitner_words WHERE normalized_word = ?', word)[0];

/** Whether the device has noted it anywhere. */
const hasGrade = (device: Device, at: string) =>
  device.hasNoted(at) || device.rows('SELECT 1 FROM leitner_words WHERE last_reviewed_at = ?', at).length > 0;

/** What of the learner waits on a phone for its upload, also while somebody else uses it. */
function waitingOn({ device, learner: holder }: Phone, learner: Learner) {
  const owner = device.rows<{ user_id: string | null }>('SELECT user_id FROM data_owner')[0]?.user_id ?? holder.name;
  const all = <Row>(table: string): Row[] => [
    ...(owner === learner.name ? device.rows<Row>(`SELECT * FROM main.${table}`) : []),
    ...device
      .rows<{ rows: string }>('SELECT rows FROM put_aside WHERE place = ? AND owner = ?', table, learner.name)
      .flatMap(({ rows }) => JSON.parse(rows) as Row[]),
  ];
  return {
    cards: all<LeitnerWordRow>('leitner_words').filter((row) => row.is_synced === 0),
    deletions: all<{ word_key: string }>('leitner_deleted_cards').map((row) => row.word_key),
  };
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
