import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Database } from 'better-sqlite3';
import { BOXES, flashcardWriter } from '../learning/flashcards';
import { recordStudy } from '../learning/studyDays';
import { walkChallenge } from '../learning/walkChallenge';
import { videos } from '../content/catalog';
import { challengeNamed } from '../content/challenges';

const CARDS = 5_000;
const STREAK_DAYS = 400;
const LONGEST_MEANING = 40;
const LEVELS = Object.keys(BOXES) as (keyof typeof BOXES)[];

/** The most frequent words of English as cards, two in five of them due, and a year without a missed day. */
export function giveVeteranLife(db: Database, userId: string, now: Date): void {
  const daysAgo = (days: number) => new Date(now.getTime() - days * 86_400_000);

  const write = flashcardWriter(db, userId);
  const playable = videos.filter(({ hlsUrl }) => hlsUrl !== null);
  for (const [index, { word, pos, translation }] of frequentWords().entries()) {
    const video = index % 4 === 0 ? playable[index % playable.length] : undefined;
    write({
      word,
      pos,
      translation,
      videoId: video?.id,
      videoTimestamp: video && index % video.durationSeconds,
      level: LEVELS[index % LEVELS.length],
      nextReviewAt: daysAgo((index % 50) - 30),
      createdAt: daysAgo(1 + index / 13),
    });
  }
  for (let day = 1; day <= STREAK_DAYS; day += 1) recordStudy(db, userId, daysAgo(day), 1_500);

  // One path to its end, and a trail of missions in its middle.
  const path = challengeNamed('crooked-spoon-20');
  walkChallenge(db, userId, path, Number.POSITIVE_INFINITY, (step) => daysAgo(40 - step));
  walkChallenge(db, userId, challengeNamed('manners-in-the-rain'), 3, (step) => daysAgo(3 - step));
}

function frequentWords() {
  const [, ...lines] = readFileSync(join(import.meta.dirname, '..', '..', 'data', 'en-fa.tsv'), 'utf8').split('\n');
  return lines
    .map((line) => {
      const [word = '', pos = '', translation = ''] = line.split('\t');
      return { word, pos: pos.split(',')[0], translation };
    })
    .filter(({ word, translation }) => word && translation && translation.length < LONGEST_MEANING)
    .slice(0, CARDS);
}
