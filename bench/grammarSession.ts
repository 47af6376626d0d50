/*
 * Fills an in-memory table with 2,000 grammar concepts and compares the app's choice of what to
 * review with the bare query for due rows. The app's side also starts a session from the rows it
 * has read.
 */
import { initSmartGrammarSchema, getDueSmartGrammarConcepts } from '@/grammar/data/smartGrammarTable';
import { startSession } from '@/grammar/model/reviewSession';
import { memoryDb } from '@/platform/fakes/database';

// React Native defines this global; in Node it has to be set before app code reads it.
Object.assign(globalThis, { __DEV__: false });
const CONCEPTS = 2_000;
const db = memoryDb();
await initSmartGrammarSchema(db);
for (let index = 0; index < CONCEPTS; index++) {
  // Odd concepts are overdue and even ones still to come: concept 3 was due three minutes ago,
  // concept 4 is due in four. So about half of the table is chosen.
  const due = new Date(Date.now() + (index % 2 ? -1 : 1) * index * 60_000).toISOString();
  await db.runAsync('INSERT INTO smart_grammar_queue VALUES (?, ?, 1, NULL, ?, 0, ?, ?)', [
    `concept-${index}`,
    due,
    'new',
    due,
    due,
  ]);
}

async function timed(task: () => Promise<unknown>): Promise<number> {
  const started = performance.now();
  await task();
  return performance.now() - started;
}

export const name = 'choosing what to review among 2,000 grammar concepts, against the bare statement';
export const unit = 'ms';
export const goal = 1.5;
export const rounds = 100;
export const baseline = () =>
  timed(() =>
    db.getAllAsync('SELECT * FROM smart_grammar_queue WHERE next_review_date <= ? ORDER BY next_review_date ASC', [
      new Date().toISOString(),
    ]),
  );
export const subject = () => timed(async () => startSession(await getDueSmartGrammarConcepts(db)));
