/*
 * Answers control requests by changing or reading the one Switches object and the database that it
 * is handed. Controls that check their input run inside a wrapper which turns a schema error into
 * a 400 and otherwise answers ok; an unknown method and path give a 404. The logs are returned as
 * they stand and stay until they are deleted or everything is reset.
 */
import { rmSync } from 'node:fs';
import type { Database } from 'better-sqlite3';
import { z } from 'zod';
import { challenges } from '../content/challenges';
import { Refusal } from '../contract';
import { forgetPaths, walkChallenge } from '../learning/walkChallenge';
import { seedLearners } from '../seed/seedLearners';
import { emptyTables } from './emptyTables';
import { readScenario } from './pathScenario';
import { Switches } from './switches';

interface Control {
  method: string;
  path: string;
  body: unknown;
  db: Database;
  switches: Switches;
  storeFolder: string;
}

/** The controls under `/dev/`, which the README lists. */
export async function answerControl({ method, path, body, db, switches, storeFolder }: Control): Promise<unknown> {
  switch (`${method} ${path}`) {
    case 'POST /dev/faults':
      return accept(() => switches.addFault(body));
    case 'DELETE /dev/faults':
      switches.faults = [];
      return { ok: true };
    case 'GET /dev/requests':
      return switches.requests;
    case 'DELETE /dev/requests':
      switches.requests = [];
      return { ok: true };
    case 'GET /dev/events':
      return switches.events;
    case 'DELETE /dev/events':
      switches.events = [];
      return { ok: true };
    case 'PUT /dev/app-config':
      switches.appConfig = body;
      return { ok: true };
    case 'DELETE /dev/app-config':
      switches.appConfig = undefined;
      return { ok: true };
    case 'GET /dev/password-resets':
      return switches.passwordResets;
    case 'POST /dev/clock':
      return accept(() => {
        switches.clockOffsetMs = z.object({ offsetMs: z.number() }).parse(body).offsetMs;
      });
    case 'POST /dev/expire-sessions':
      return accept(() => {
        const { email } = z.object({ email: z.string() }).parse(body);
        // The sessions stay in the table but are dated 1970. An email without an account changes
        // no row and is still answered with ok.
        db.prepare('update session set expiresAt = ? where userId = (select id from user where email = ?)').run(
          new Date(0).toISOString(),
          email,
        );
      });
    case 'PUT /dev/path':
      return accept(() => setPath(db, switches.now(), body));
    case 'PUT /dev/path-scenario':
      return accept(() => {
        switches.pathScenario = readScenario(body);
      });
    case 'DELETE /dev/path-scenario':
      switches.pathScenario = null;
      return { ok: true };
    case 'POST /dev/reset':
      emptyTables(db);
      rmSync(storeFolder, { recursive: true, force: true });
      // Copies fresh defaults into the same object, because whoever holds a reference to it must
      // see the reset. This has to come before the seeding, so that now() no longer carries the
      // old clock offset.
      Object.assign(switches, new Switches());
      await seedLearners(db, switches.now());
      return { ok: true };
    default:
      throw new Refusal(404, 'NOT_FOUND', 'There is no such control');
  }
}

/** Puts a learner anywhere in a challenge, with all steps done today; without a challenge, at the very beginning. */
function setPath(db: Database, now: Date, body: unknown): void {
  const wanted = z
    .object({ email: z.string(), challenge: z.string().optional(), steps: z.number().int().min(0).default(0) })
    .parse(body);
  const userId = db.prepare('select id from user where email = ?').pluck().get(wanted.email);
  const challenge = challenges().find(({ slug }) => slug === wanted.challenge);
  // A missing or empty challenge is allowed and means the very beginning; only a slug that names
  // no challenge is refused.
  if (typeof userId !== 'string' || (wanted.challenge && !challenge)) {
    throw new Refusal(404, 'NOT_FOUND', 'There is no such learner or challenge');
  }
  // Both steps share one transaction: if the walk throws, the forgotten paths come back.
  db.transaction(() => {
    forgetPaths(db, userId);
    if (challenge) walkChallenge(db, userId, challenge, wanted.steps, () => now);
  })();
}

/**
 * The change must be synchronous, since a promise that rejects later would slip past this catch.
 * Other errors, such as the 404 of setPath, pass through unchanged.
 */
function accept(change: () => void): { ok: true } {
  try {
    change();
  } catch (error) {
    throw error instanceof z.ZodError ? new Refusal(400, 'VALIDATION_FAILED', z.prettifyError(error)) : error;
  }
  return { ok: true };
}
