/*
 * Stores how far each learner has come with each grammar concept and reads it back. The route
 * checks the concept and hands the report to writeGrammarProgress, which keeps one row for each
 * learner and concept; readGrammarProgress returns those rows for lookup by key. Both functions
 * are exported, so other code shares the same rules for the table.
 */
import type { Database } from 'better-sqlite3';
import { z } from 'zod';
import { concepts } from '../content/grammar';
import { type Family, Refusal, route } from '../contract';

export const grammarProgress: Family = {
  tables: `
    create table if not exists grammar_progress (
      user_id text not null,
      concept_key text not null,
      quiz_passed integer not null,
      mastered integer not null,
      updated_at text not null,
      primary key (user_id, concept_key)
    ) without rowid;
  `,
  routes: [
    route({
      method: 'POST',
      path: '/api/v1/grammar/concepts/:conceptKey/progress',
      access: 'learner',
      body: z.object({ quiz_passed: z.boolean(), srs_mastered: z.boolean().default(false) }),
      handler({ params: { conceptKey }, body, learner, db, now }) {
        // The table has no link to the content, so this check is what keeps unknown keys out when
        // a report comes through the route.
        if (!concepts().has(conceptKey)) throw new Refusal(404, 'CONCEPT_NOT_FOUND', 'There is no such concept');
        const progress = { conceptKey, quizPassed: body.quiz_passed, mastered: body.srs_mastered };
        writeGrammarProgress(db, learner.id, progress, now);
        return { data: { concept_key: conceptKey } };
      },
    }),
  ],
};

interface GrammarProgress {
  conceptKey: string;
  quizPassed: boolean;
  mastered: boolean;
}

/** A quiz once passed stays passed: the app reports the latest answer, and a wrong one must not lose the concept. */
export function writeGrammarProgress(db: Database, userId: string, progress: GrammarProgress, at: Date): void {
  const { conceptKey, quizPassed, mastered } = progress;
  // With 1 stored and 0 reported, max leaves quiz_passed at 1. Mastery has no such rule: the
  // latest report replaces it, so it can be lost again, also when srs_mastered is left out and
  // defaults to false.
  db.prepare(
    `insert into grammar_progress values (?, ?, ?, ?, ?)
     on conflict do update set quiz_passed = max(quiz_passed, excluded.quiz_passed),
       mastered = excluded.mastered, updated_at = excluded.updated_at`,
  ).run(userId, conceptKey, Number(quizPassed), Number(mastered), at.toISOString());
}

/** What a learner has reported, by concept. */
export function readGrammarProgress(db: Database, userId: string): Map<string, GrammarProgress> {
  const rows = db
    .prepare('select concept_key, quiz_passed, mastered from grammar_progress where user_id = ?')
    .raw()
    .all(userId) as [string, number, number][];
  // SQLite holds the flags as 0 and 1, written with Number() above, and here they become booleans
  // again. A concept never reported has no entry, so callers must allow for undefined.
  return new Map(
    rows.map(([conceptKey, quizPassed, mastered]) => [
      conceptKey,
      { conceptKey, quizPassed: quizPassed === 1, mastered: mastered === 1 },
    ]),
  );
}
