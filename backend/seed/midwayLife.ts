/*
 * Gives one learner a believable past, so that the app has something to show. giveMidwayLife
 * writes it through the same kind of functions the learning modules and routes export, and counts
 * every date back from the one now it is given, so the picture looks equally fresh whenever it is
 * made. The cards come from cardsFromFilms, which walks the subtitles, and sendPost fills the
 * inbox at the end. Films and the challenge are found by name, so those names must exist in the
 * content.
 */
import type { Database } from 'better-sqlite3';
import { videoNamed, videos } from '../content/catalog';
import { challengeNamed } from '../content/challenges';
import { cuesOf, type Phrase } from '../content/cues';
import { uuidFor } from '../content/ids';
import { scenes } from '../content/scenes';
import { BOXES, flashcardWriter, type NewFlashcard } from '../learning/flashcards';
import { recordStudy } from '../learning/studyDays';
import { writeVideoProgress } from '../learning/videoProgress';
import { walkChallenge } from '../learning/walkChallenge';
import { writeGrammarProgress } from '../routes/grammarProgress';
import { saveTitle } from '../routes/library';
import { sendNotification } from '../routes/notifications';
import { sceneNotification } from './sceneNotification';

const CARDS = 60;
const STREAK_DAYS = 12;
const LEVELS = Object.keys(BOXES) as (keyof typeof BOXES)[];
/**
 * Phrasal verbs become cards of the type grammar; the other types keep their meaning.
 */
const TYPES: Record<Phrase['type'], NewFlashcard['type']> = {
  TARGET_VOCAB: 'word',
  COLLOCATION: 'collocation',
  PHRASAL_VERB: 'grammar',
  IDIOM: 'idiom',
};

/** Cards from films, a streak that waits for today, half-watched and saved titles, and some post. */
export function giveMidwayLife(db: Database, userId: string, now: Date): void {
  // Takes fractions and negative numbers too: 0.5 is twelve hours ago and -1 is this time
  // tomorrow.
  const daysAgo = (days: number) => new Date(now.getTime() - days * 86_400_000);

  const write = flashcardWriter(db, userId);
  // The index alone spreads the cards, so each run gives the same picture. Card 30 has been due
  // for one day, card 1 comes back in two days and card 13 in fourteen. Card 0 was made a day ago
  // and card 59 thirty and a half days ago.
  for (const [index, card] of cardsFromFilms().entries()) {
    write({
      ...card,
      level: LEVELS[index % LEVELS.length],
      // A third of every level is due, the rest comes back over the next two weeks.
      nextReviewAt: index % 3 === 0 ? daysAgo(index / 30) : daysAgo(-1 - (index % 14)),
      createdAt: daysAgo(1 + index / 2),
    });
  }

  // Starts at 1, so today has no study yet. The remainder varies the length from day to day: day 7
  // gets 7 minutes, the shortest, and day 10 gets 22, the longest.
  for (let day = 1; day <= STREAK_DAYS; day += 1) recordStudy(db, userId, daysAgo(day), 60 * (6 + ((day * 5) % 17)));

  // part is the share of the film that was seen, and only exactly 1 marks it completed. A film of
  // 600 seconds at 0.4 stops at second 240.
  const watched = (name: string, part: number, days: number) => {
    const { id, durationSeconds } = videoNamed(name);
    const lastSecond = Math.floor(durationSeconds * part);
    const progress = { videoId: id, lastSecond, duration: durationSeconds, isCompleted: part === 1 };
    writeVideoProgress(db, userId, progress, daysAgo(days));
  };
  watched('a-cake-for-number-nine', 0.4, 1);
  watched('the-crooked-spoon-s1e2', 0.6, 2);
  watched('the-crooked-spoon-s1e1', 1, 3);
  watched('blue-shoes-slow-bus', 1, 5);

  saveTitle(db, userId, uuidFor('the-crooked-spoon'), 'series', daysAgo(4));
  saveTitle(db, userId, uuidFor('the-biscuit-and-the-magic-words'), 'video', daysAgo(3));
  saveTitle(db, userId, uuidFor('seven-minutes-of-snow'), 'movie', daysAgo(2));

  writeGrammarProgress(db, userId, { conceptKey: 'verb-be', quizPassed: true, mastered: true }, daysAgo(8));
  writeGrammarProgress(db, userId, { conceptKey: 'present-continuous', quizPassed: true, mastered: false }, daysAgo(3));

  // Five whole days and the clip of the sixth; two steps a day, the last one yesterday.
  walkChallenge(db, userId, challengeNamed('cake-delivery-10'), 11, (step) => daysAgo(6 - Math.floor(step / 2)));

  sendPost(db, userId, daysAgo);
}

/** One card for each phrase, taken in turn from all films: some with their clip, some with only the place, some bare. */
function cardsFromFilms(): Omit<NewFlashcard, 'createdAt'>[] {
  // Keyed by the phrase, so none gets two cards; a Map also keeps the order in which they were
  // added.
  const cards = new Map<string, Omit<NewFlashcard, 'createdAt'>>();
  const films = videos.map((video) => ({ video, cues: cuesOf(video) })).filter(({ cues }) => cues.length > 0);
  for (let line = 0; cards.size < CARDS && films.some(({ cues }) => line < cues.length); line += 1) {
    for (const { video, cues } of films) {
      const cue = cues[line];
      const phrase = cue?.phrases[0];
      // Only the first phrase of a line counts. The size is checked here as well, because the
      // limit can be reached in the middle of a round.
      if (!cue || !phrase || cards.has(phrase.phrase) || cards.size === CARDS) continue;
      const card = { word: phrase.phrase, translation: phrase.meaningFa, type: TYPES[phrase.type] };
      const place = { videoId: video.id, videoTimestamp: Math.floor(cue.startMs / 1000), contextSentence: cue.text };
      // Rounded outwards so that the whole line is inside: 12,400 to 15,100 ms becomes second 12
      // to 16.
      const clip = { start: Math.floor(cue.startMs / 1000), end: Math.ceil(cue.endMs / 1000) };
      // Counts cards made, not lines read, so skipped lines do not upset the mix: of every five
      // cards two have clip and place, two only the place and one neither.
      const kind = cards.size % 5;
      cards.set(phrase.phrase, kind === 4 ? card : { ...card, ...place, ...(kind < 2 && { clip }) });
    }
  }
  // The first card moves to the end and becomes one from the learner's own film, with only its
  // word and translation kept. The number of cards stays the same, and with no cards the list
  // stays empty.
  const [first, ...rest] = [...cards.values()];
  const ownFilm = { key: 'holiday-in-the-north', title: 'Holiday in the North' };
  return first ? [...rest, { word: first.word, translation: first.translation, localMedia: ownFilm }] : rest;
}

function sendPost(db: Database, userId: string, daysAgo: (days: number) => Date): void {
  const cake = videoNamed('a-cake-for-number-nine');
  const internal = (screen: string, params?: Record<string, string>) => ({
    actionData: { type: 'internal' as const, screen, ...(params && { params }) },
  });
  // Must be spread first in each message, since the fields after it replace these nulls.
  const plain = { imageUrl: null, actionData: null, deepLinkData: null };

  sendNotification(db, userId, daysAgo(0.1), {
    ...plain,
    title: 'مسیر امروزت آماده است',
    body: 'یک صحنه و یک درس کوتاه؛ روی هم ده دقیقه.',
    ...internal('path'),
  });
  // Without any scene this message is left out.
  const [scene] = scenes();
  if (scene) sendNotification(db, userId, daysAgo(0.5), sceneNotification(scene));
  // Points to the film that was left at 0.4 above, which the text asks the learner to go on with.
  sendNotification(db, userId, daysAgo(0.9), {
    ...plain,
    title: 'کیک هنوز به پلاک نُه نرسیده!',
    body: 'فیلم را از همان‌جایی که ماندی ادامه بده.',
    imageUrl: cake.backdropUrl,
    ...internal('media', { videoId: cake.id }),
  });
  sendNotification(db, userId, daysAgo(2), {
    ...plain,
    title: 'فصل دوم «کافه قاشق کج» آمد',
    body: 'دو قسمت تازه با انگلیسیِ هرروزه.',
    deepLinkData: { screen: 'media', videoId: videoNamed('the-crooked-spoon-s2e1').id },
  });
  // Fits the streak: three days ago, days 12 to 3 made ten in a row. Another STREAK_DAYS would
  // make this title untrue.
  sendNotification(
    db,
    userId,
    daysAgo(3),
    { ...plain, title: 'ده روز پشت سر هم!', body: 'نوک برایت هورا می‌کشد. همین‌طور ادامه بده.' },
    true,
  );
  sendNotification(
    db,
    userId,
    daysAgo(6),
    { ...plain, title: 'سه فیلم تازه', body: 'ببین کدام به سطح تو می‌خورد.', ...internal('explore') },
    true,
  );
  sendNotification(
    db,
    userId,
    daysAgo(9),
    {
      ...plain,
      title: 'چطور کلمه‌ها در ذهن می‌مانند؟',
      body: 'در وبلاگ ما بخوان که چرا مرورِ با فاصله جواب می‌دهد.',
      actionData: { type: 'external', url: 'https://noka.example/blog/spaced-review' },
    },
    true,
  );
}
