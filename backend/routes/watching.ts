/*
 * Keeps what learners watch, in three separate records. A watch session is opened, fed by progress
 * reports and closed by a last one; takeReport handles both kinds of report and also credits the
 * seconds to the learner's study day. The place where a learner stopped in a video is written by
 * its own PUT route, not by the session reports. Playback events come in batches and are stored as
 * they are.
 */
import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import { StartWatchSessionDtoSource } from '@/api/model/startWatchSessionDtoSource';
import type { VideoProgressEntry } from '@/api/shapes/watch';
import { type Call, type Family, pageQuery, Refusal, route } from '../contract';
import { recordStudy, studyDayTable } from '../learning/studyDays';
import { readVideoProgress, videoProgressTable, writeVideoProgress } from '../learning/videoProgress';
import { videoWithId } from './titles';

const videoId = z.string().trim().min(1).max(100);
const wholeNumber = z.number().int().min(0);
/**
 * One report can add at most 45 seconds to a session and to the study day; a larger delta fails
 * the check. The position has no such limit, since a learner may jump ahead.
 */
const report = z.object({ positionSec: wholeNumber, watchedDeltaSec: wholeNumber.max(45) });

/**
 * A session is open as long as ended_at is null. The unique key of playback_event leaves out the
 * client's time, so the same event sent again counts as a duplicate even with another client_ts.
 */
export const watching: Family = {
  tables: `
    ${studyDayTable}
    ${videoProgressTable}
    create table if not exists watch_session (
      id text primary key,
      user_id text not null,
      video_id text not null,
      source text not null,
      position integer not null,
      watched integer not null default 0,
      started_at text not null,
      ended_at text
    );
    create table if not exists playback_event (
      user_id text not null,
      content_id text not null,
      session_id text not null,
      event_type text not null,
      position_ms integer not null,
      duration_ms integer not null,
      client_ts text not null,
      unique (user_id, session_id, event_type, position_ms)
    );
  `,
  routes: [
    route({
      method: 'POST',
      path: '/api/v1/watch/sessions',
      access: 'learner',
      status: 201,
      body: z.object({
        videoId,
        positionSec: wholeNumber,
        platform: z.literal('android'),
        source: z.enum(StartWatchSessionDtoSource),
      }),
      handler({ body, learner, db, now }) {
        // Looked up first, so an unknown video ends in a 404 and leaves no session behind.
        const { id } = videoWithId(body.videoId);
        const sessionId = randomUUID();
        // watched and ended_at are left to their defaults, 0 and null: the new session is open
        // with nothing watched.
        db.prepare(
          'insert into watch_session (id, user_id, video_id, source, position, started_at) values (?, ?, ?, ?, ?, ?)',
        ).run(sessionId, learner.id, id, body.source, body.positionSec, now.toISOString());
        return { data: { sessionId } };
      },
    }),

    route({
      method: 'PATCH',
      path: '/api/v1/watch/progress',
      access: 'learner',
      body: report.extend({ sessionId: z.string() }),
      handler: (call) => takeReport(call, call.body.sessionId, false),
    }),

    route({
      method: 'POST',
      path: '/api/v1/watch/sessions/:id/end',
      access: 'learner',
      body: report,
      handler: (call) => takeReport(call, call.params.id, true),
    }),

    route({
      method: 'GET',
      path: '/api/v1/me/video-progress',
      access: 'learner',
      query: pageQuery({ usual: 50, most: 100 }),
      handler({ query: { page, limit }, learner, db }) {
        const all = readVideoProgress(db, learner.id).map(
          ({ videoId, lastSecond, isCompleted }): VideoProgressEntry => ({
            videoId,
            lastWatchedSecond: lastSecond,
            isCompleted,
          }),
        );
        // With 120 entries and limit 50, page 3 is the slice from 100 to 150 and holds 20 entries,
        // and totalPages is 3.
        return { data: all.slice((page - 1) * limit, page * limit), totalPages: Math.ceil(all.length / limit) };
      },
    }),

    route({
      method: 'PUT',
      path: '/api/v1/me/video-progress',
      access: 'learner',
      body: z.object({
        videoId,
        lastWatchedSecond: wholeNumber,
        durationSeconds: wholeNumber.min(1).optional(),
        isCompleted: z.boolean(),
      }),
      handler({ body, learner, db, now }) {
        const { id, durationSeconds } = videoWithId(body.videoId);
        // The length the app reports wins; the catalog's is used only when the app sends none.
        const duration = body.durationSeconds ?? durationSeconds;
        const progress = { videoId: id, lastSecond: body.lastWatchedSecond, duration, isCompleted: body.isCompleted };
        writeVideoProgress(db, learner.id, progress, now);
        return { data: { videoId: id } };
      },
    }),

    route({
      method: 'POST',
      path: '/api/v1/analytics/playback',
      access: 'learner',
      body: z.object({
        events: z
          .array(
            z.object({
              contentId: videoId,
              sessionId: z.string().max(100),
              positionMs: wholeNumber,
              durationMs: wholeNumber,
              eventType: z.enum(['pause', 'seek', 'heartbeat', 'ended', 'background', 'unmount']),
              clientTs: z.iso.datetime(),
            }),
          )
          .min(1)
          .max(100),
      }),
      handler({ body, learner, db }) {
        // An app that was closed before it had the answer sends its events again.
        const insert = db.prepare('insert or ignore into playback_event values (?, ?, ?, ?, ?, ?, ?)');
        // The whole batch is one transaction: if an insert throws, none of its events stay, and
        // the app can send the batch again.
        db.transaction(() => {
          for (const event of body.events) {
            const { contentId, sessionId, eventType, positionMs, durationMs, clientTs } = event;
            insert.run(learner.id, contentId, sessionId, eventType, positionMs, durationMs, clientTs);
          }
        })();
        // Counts the events received, not the rows added. A batch of 20 that is sent twice gets 20
        // both times, though the second adds nothing.
        return { data: { accepted: body.events.length } };
      },
    }),
  ],
};

/**
 * Only the parts that both report routes have in common, so that either call fits although their
 * params and bodies differ.
 */
type ReportCall = Pick<Call<string, 'learner', z.infer<typeof report>, unknown>, 'body' | 'learner' | 'db' | 'now'>;

/** Adds what was watched since the report before; the last one closes the session. */
function takeReport({ body, learner, db, now }: ReportCall, sessionId: string, isLast: boolean) {
  // The conditions let a learner change only their own session, and only while it is open; a
  // report that is not the last writes null over null. Reports of 30 and 45 seconds and a last one
  // of 10 leave watched at 85.
  const { changes } = db
    .prepare(
      `update watch_session set position = ?, watched = watched + ?, ended_at = ?
       where id = ? and user_id = ? and ended_at is null`,
    )
    .run(body.positionSec, body.watchedDeltaSec, isLast ? now.toISOString() : null, sessionId, learner.id);
  // No row changed means an unknown session, one of another learner or one already closed, and all
  // three get the same answer. Throwing before recordStudy keeps a repeated end from adding its
  // seconds to the study day twice.
  if (changes === 0) throw new Refusal(404, 'WATCH_SESSION_NOT_FOUND', 'There is no such open session');
  recordStudy(db, learner.id, now, body.watchedDeltaSec);
  return { data: { sessionId } };
}
