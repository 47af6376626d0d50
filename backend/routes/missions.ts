/*
 * Takes a learner through an attempt at a mission: begin, answers before, hints and answers after,
 * or a batch of attempts finished offline. The state of an attempt is handled by MissionAttempts,
 * made for each request and tied to the learner, while the handlers check input and key and put
 * the answering steps in transactions. The sync route runs the same steps from a single record
 * through takeFinished.
 */
import { z } from 'zod';
import type { AttemptSyncResult, MissionCompletion, PathAttemptQueueItem } from '@/api/shapes/missions';
import { type Family, Refusal, route } from '../contract';
import { attemptTable, MissionAttempts } from '../learning/missionAttempts';

const MOST_ITEMS = 50;
/** A mission finished without a network counts for its own day when it arrives within this time. */
const LATEST_ARRIVAL_MS = 7 * 24 * 60 * 60 * 1000;

const clientAttemptId = z.uuid();
const answers = z
  .array(z.object({ questionId: z.string(), optionId: z.string(), answeredMs: z.number().min(0) }))
  .max(50);
const playCount = z.number().int().min(0);
/**
 * Shared by the live start and the offline record, so that either can be handed to attempts.begin
 * as it is.
 */
const origin = {
  clientAttemptId,
  challengeId: z.string().optional(),
  dayIndex: z.number().int().min(0).optional(),
};
const queueItem = z.object({
  ...origin,
  nodeId: z.string(),
  startedAt: z.iso.datetime(),
  completedAt: z.iso.datetime(),
  preAnswers: answers,
  postAnswers: answers,
  playCount,
  shadowingRecorded: z.boolean(),
});

export const missions: Family = {
  tables: attemptTable,
  routes: [
    route({
      method: 'POST',
      path: '/api/v1/nodes/:id/attempts',
      access: 'learner',
      body: z.object(origin),
      handler({ params, body, headers, learner, db, now }) {
        checkKey(headers, body.clientAttemptId);
        const attempts = new MissionAttempts(db, learner.id);
        // Addresses are built on the Host header, so they point to the name by which the client
        // reached the server.
        const addressOf = (key: string) => `http://${headers.get('host')}/noka/${key}`;
        return { data: attempts.show(attempts.begin(params.id, body, now), addressOf) };
      },
    }),

    route({
      method: 'POST',
      path: '/api/v1/attempts/:id/pre',
      access: 'learner',
      body: z.object({ answers, playCount, clientCompletedAt: z.iso.datetime().optional() }),
      handler({ params, body, headers, learner, db, now }) {
        const attempts = new MissionAttempts(db, learner.id);
        // The lookup comes before the key check because the expected key is stored in the
        // attempt's row.
        const attempt = attempts.find(params.id);
        checkKey(headers, attempt.row.client_attempt_id);
        // In better-sqlite3 transaction returns a function, hence the second call; if answerBefore
        // throws, its writes are rolled back.
        return { data: db.transaction(() => attempts.answerBefore(attempt, body.answers, now))() };
      },
    }),

    route({
      method: 'POST',
      path: '/api/v1/attempts/:id/hints',
      access: 'learner',
      body: z.object({ questionId: z.string(), hintType: z.enum(['eliminate', 'replay']) }),
      handler({ params, body, learner, db, now }) {
        const attempts = new MissionAttempts(db, learner.id);
        return { data: attempts.giveHint(attempts.find(params.id), body, now) };
      },
    }),

    route({
      method: 'POST',
      path: '/api/v1/attempts/:id/complete',
      access: 'learner',
      body: z.object({ answers, shadowingRecorded: z.boolean(), clientCompletedAt: z.iso.datetime() }),
      handler({ params, body, headers, learner, db, now }) {
        const attempts = new MissionAttempts(db, learner.id);
        const attempt = attempts.find(params.id);
        checkKey(headers, attempt.row.client_attempt_id);
        return { data: db.transaction(() => attempts.answerAfter(attempt, body.answers, now))() };
      },
    }),

    route({
      method: 'POST',
      path: '/api/v1/attempts/sync',
      access: 'learner',
      // One unreadable record must not hold the others up.
      body: z.object({ items: z.array(z.looseObject({ clientAttemptId: z.string() })).max(MOST_ITEMS) }),
      handler({ body, learner, db, now }) {
        const attempts = new MissionAttempts(db, learner.id);
        const results = body.items.map((item): AttemptSyncResult['results'][number] => {
          const { clientAttemptId } = item;
          // The route's schema asks only for the id, which the reply needs to name the record; the
          // full shape is tested here.
          const record = queueItem.safeParse(item);
          if (!record.success) return { clientAttemptId, status: 'rejected', code: 'PATH_SYNC_FAILED' };
          try {
            const completion = db.transaction(() => takeFinished(attempts, record.data, now))();
            return { clientAttemptId, status: 'accepted', completion };
          } catch (error) {
            // By now the item's transaction is rolled back, so a refusal becomes its result and
            // the loop goes on. Another kind of error ends the request.
            if (error instanceof Refusal) return { clientAttemptId, status: 'rejected', code: error.code };
            throw error;
          }
        });
        return { data: { results } };
      },
    }),
  ],
};

/** The key that a repeated request carries is the client's id of the attempt. */
function checkKey(headers: Headers, expected: string): void {
  const key = headers.get('idempotency-key');
  // The header may be absent, which passes; when present it must match exactly.
  if (key !== null && key !== expected) {
    throw new Refusal(400, 'IDEMPOTENCY_KEY_MISMATCH', 'The key belongs to another attempt');
  }
}

function takeFinished(attempts: MissionAttempts, item: PathAttemptQueueItem, now: Date): MissionCompletion {
  const completedAt = Date.parse(item.completedAt);
  // The device's time counts only if it is not ahead of the server and at most seven days old.
  // With now at noon on the 10th, a finish at noon on the 3rd keeps its day; one a second earlier,
  // or one after now, is dated now.
  const isTrusted = completedAt <= now.getTime() && completedAt >= now.getTime() - LATEST_ARRIVAL_MS;
  const at = isTrusted ? new Date(completedAt) : now;
  // A start later than the finish is pulled back to it.
  const startedAt = new Date(Math.min(Date.parse(item.startedAt), at.getTime()));
  const attempt = attempts.begin(item.nodeId, item, startedAt);
  // First answers that are already stored, from the live route or an earlier sync, stand, and
  // preAnswers is passed over.
  const before = attempt.row.pre_result ? null : attempts.answerBefore(attempt, item.preAnswers, at);
  // A mission without a second part is complete after its first answers. Otherwise the attempt is
  // read again, since the row at hand was loaded before answerBefore ran.
  return before?.completion ?? attempts.answerAfter(attempts.find(attempt.row.id), item.postAnswers, at);
}
