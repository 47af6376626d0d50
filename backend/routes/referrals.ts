/*
 * Records which institute brought a learner, at most once for each learner. The handler checks the
 * code from the URL against a fixed set, then lets the table's primary key decide whether the
 * learner is new.
 */
import { z } from 'zod';
import { type Family, Refusal, route } from '../contract';

/** Language schools whose links bring learners, by the code in the link. */
const INSTITUTES = new Set(['SEPIDAR', 'BAHAR-ENGLISH']);

export const referrals: Family = {
  tables: `
    create table if not exists referral (
      user_id text primary key,
      institute text not null,
      source text not null,
      visitor_id text,
      created_at text not null
    );
  `,
  routes: [
    route({
      method: 'POST',
      path: '/api/v1/institutes/:code/attribute',
      access: 'learner',
      body: z.object({ source: z.enum(['clipboard', 'deep_link']), visitorId: z.string().max(64).optional() }),
      handler({ params: { code }, body, learner, db, now }) {
        if (!INSTITUTES.has(code)) throw new Refusal(404, 'INSTITUTE_NOT_FOUND', 'There is no such institute');
        // The values go in by position and must follow the column order of the table. An existing
        // row stays untouched.
        const { changes } = db
          .prepare('insert or ignore into referral values (?, ?, ?, ?, ?)')
          .run(learner.id, code, body.source, body.visitorId, now.toISOString());
        // Nothing inserted means the learner has a row already, be it for this institute or
        // another.
        if (changes === 0) throw new Refusal(409, 'ALREADY_ATTRIBUTED', 'An institute has brought this learner before');
        return { data: { code } };
      },
    }),
  ],
};
