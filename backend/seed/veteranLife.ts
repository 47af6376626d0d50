import type { Database } from 'better-sqlite3';
import { readWordList } from '../../scripts/dictionary/wordList';
import { isSeries, type Video, videos } from '../content/catalog';
import { challengeNamed } from '../content/challenges';
import { cuesOf } from '../content/cues';
import { concepts } from '../content/grammar';
import { listTitles } from '../content/listing';
import { wordsOf } from '../content/phrases';
import { scenes } from '../content/scenes';
import { BOXES, flashcardWriter } from '../learning/flashcards';
import { recordStudy } from '../learning/studyDays';
import { writeVideoProgress } from '../learning/videoProgress';
import { walkChallenge } from '../learning/walkChallenge';
import { writeGrammarProgress } from '../routes/grammarProgress';
import { saveTitle } from '../routes/library';
import { sendNotification } from '../routes/notifications';
import { sceneNotification } from './sceneNotification';

const CARDS = 5_000;
const STREAK_DAYS = 400;
const LETTERS = 60;
const LONGEST_MEANING = 40;
/** A dictionary of films knows these words, too. A learner who is shown to strangers need not learn them. */
const COARSE = /shit|رکیک|سکس|جنسی|فاحشه|پتیاره|آلت (مرد|زن)|پستان|پورن|حشری|حرام.?زاده|کثافت|تجاوز|گه،|کون،/;
const LEVELS = Object.keys(BOXES) as (keyof typeof BOXES)[];

/** The most frequent words of English as cards, two in five of them due, a year without a missed day, a full library. */
export function giveVeteranLife(db: Database, userId: string, now: Date): void {
  const daysAgo = (days: number) => new Date(now.getTime() - days * 86_400_000);

  const write = flashcardWriter(db, userId);
  const spoken = new Map(videos.flatMap(placesOfWords));
  for (const [index, { headword, pos, persian }] of frequentWords().entries()) {
    write({
      word: headword,
      pos: pos.split(',')[0],
      translation: persian,
      ...spoken.get(headword),
      level: LEVELS[index % LEVELS.length],
      nextReviewAt: daysAgo((index % 50) - 30),
      createdAt: daysAgo(1 + (CARDS - index) / 13),
    });
  }
  for (let day = 1; day <= STREAK_DAYS; day += 1) recordStudy(db, userId, daysAgo(day), 1_500);

  for (const [index, title] of listTitles().entries()) {
    saveTitle(db, userId, title.id, isSeries(title) ? 'series' : 'movie', daysAgo(30 + index));
  }
  // The series of the path to the end, all other films halfway.
  for (const [index, video] of videos.filter(({ hlsUrl }) => hlsUrl).entries()) {
    const isCompleted = video.seasonNumber !== null;
    const lastSecond = Math.floor(video.durationSeconds * (isCompleted ? 1 : 0.5));
    const progress = { videoId: video.id, lastSecond, duration: video.durationSeconds, isCompleted };
    writeVideoProgress(db, userId, progress, daysAgo(2 + index));
  }
  for (const { key, level } of concepts().values()) {
    if (level > 'B1') continue;
    writeGrammarProgress(db, userId, { conceptKey: key, quizPassed: true, mastered: level < 'B1' }, daysAgo(10));
  }
  // More than the inbox shows.
  for (let day = 0; day < LETTERS; day += 1) {
    const scene = scenes()[day % scenes().length];
    if (scene) sendNotification(db, userId, daysAgo(day + 0.4), sceneNotification(scene), day > 0);
  }

  // One path to its end, and a trail of missions in its middle.
  const path = challengeNamed('crooked-spoon-20');
  walkChallenge(db, userId, path, Number.POSITIVE_INFINITY, (step) => daysAgo(40 - step));
  walkChallenge(db, userId, challengeNamed('manners-in-the-rain'), 3, (step) => daysAgo(3 - step));
}

/** Where a film says each of its words. */
const placesOfWords = (video: Video) =>
  cuesOf(video).flatMap(({ text, startMs }) => {
    const place = { videoId: video.id, videoTimestamp: Math.floor(startMs / 1000), contextSentence: text };
    return wordsOf(text).map((word): [string, typeof place] => [word, place]);
  });

const frequentWords = () =>
  readWordList()
    .filter(({ headword, persian }) => persian.length < LONGEST_MEANING && !COARSE.test(`${headword} ${persian}`))
    .slice(0, CARDS);
