import { hashPassword } from 'better-auth/crypto';
import type { Database } from 'better-sqlite3';
import { LEARNER_PASSWORD, learners } from './learners';
import { giveMidwayLife } from './midwayLife';
import { giveVeteranLife } from './veteranLife';

/** All share one. To hash it takes longer than to write down all that they have done. */
let hashed: string | undefined;

/** Makes the ready learners and all that they have done, once, in an empty database. */
export async function seedLearners(db: Database, now: Date): Promise<void> {
  if (db.prepare('select 1 from user').get()) return;
  const password = (hashed ??= await hashPassword(LEARNER_PASSWORD));
  db.transaction(() => {
    for (const learner of Object.values(learners)) addAccount(db, learner, password, now);
    giveMidwayLife(db, learners.midway.id, now);
    giveVeteranLife(db, learners.veteran.id, now);
  })();
}

interface Account {
  id: string;
  name: string;
  email: string;
  cefrLevel: string | null;
  /** "premium": no daily limits. */
  role: string;
}

function addAccount(db: Database, { id, name, email, cefrLevel, role }: Account, password: string, now: Date): void {
  const at = now.toISOString();
  db.prepare(
    `insert into user (id, name, email, emailVerified, role, cefrLevel, createdAt, updatedAt)
     values (?, ?, ?, 1, ?, ?, ?, ?)`,
  ).run(id, name, email, role, cefrLevel, at, at);
  db.prepare(
    `insert into account (id, accountId, providerId, userId, password, createdAt, updatedAt)
     values (?, ?, 'credential', ?, ?, ?, ?)`,
  ).run(`account-${id}`, id, id, password, at, at);
}
