/*
 * Takes in film requests, suggestions and complaints from learners and stores each as a row of
 * JSON. The body must fit the shape that its kind selects; then the learner's rows of the last
 * hour are counted, and only below the limit is a new one inserted.
 */
import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import { type Family, Refusal, route } from '../contract';

const MOST_MESSAGES_AN_HOUR = 5;

const message = z.string().trim().max(2_000);
const sender = { appVersion: z.string().max(50), platform: z.literal('android') };
/**
 * Trimming comes before the length checks, so a message of nothing but spaces fails min(1) here.
 */
const aboutTheApp = {
  ...sender,
  title: z.null(),
  mediaKind: z.null(),
  area: z.enum(['player', 'library', 'leitner', 'path', 'other']),
  message: message.min(1),
};

export const feedback: Family = {
  tables: `
    create table if not exists feedback (
      id text primary key,
      user_id text not null,
      sent_at text not null,
      content text not null
    );
  `,
  routes: [
    route({
      method: 'POST',
      path: '/api/v1/feedback',
      access: 'learner',
      status: 201,
      body: z.discriminatedUnion('kind', [
        z.object({
          ...sender,
          kind: z.literal('movie_request'),
          title: z.string().trim().min(1).max(255),
          mediaKind: z.enum(['movie', 'series', 'animation']),
          area: z.null(),
          message: message.nullable(),
        }),
        z.object({ ...aboutTheApp, kind: z.literal('suggestion') }),
        z.object({ ...aboutTheApp, kind: z.literal('complaint') }),
      ]),
      handler({ body, learner, db, now }) {
        const anHourAgo = new Date(now.getTime() - 3_600_000).toISOString();
        const recent = db
          .prepare('select count(*) from feedback where user_id = ? and sent_at > ?')
          .pluck()
          .get(learner.id, anHourAgo);
        // With five rows in the past hour, the sixth message gets a 429. It leaves no row behind,
        // so refused attempts do not lengthen the wait.
        if (Number(recent) >= MOST_MESSAGES_AN_HOUR) {
          throw new Refusal(429, 'TOO_MANY_MESSAGES', `At most ${MOST_MESSAGES_AN_HOUR} messages an hour`);
        }
        const id = randomUUID();
        db.prepare('insert into feedback values (?, ?, ?, ?)').run(
          id,
          learner.id,
          now.toISOString(),
          JSON.stringify(body),
        );
        return { data: { id } };
      },
    }),
  ],
};
