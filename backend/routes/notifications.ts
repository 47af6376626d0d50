/*
 * Keeps a learner's inbox, push tokens, preference and opened pushes, each in its own table.
 * sendNotification, exported for other modules, writes an inbox row with the message as JSON, and
 * showNotification turns such a row back into the client's shape. The handlers tie what they read
 * and write to the signed-in learner, so an id from the path is not enough to reach a row.
 */
import { randomUUID } from 'node:crypto';
import type { Database } from 'better-sqlite3';
import { z } from 'zod';
import type { InboxNotification } from '@/api/shapes/notifications';
import { type Family, pageQuery, Refusal, route } from '../contract';

/**
 * Tests the shape only: the version and variant places take any hex digit.
 */
const UUID = /^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$/i;

export const notifications: Family = {
  tables: `
    create table if not exists notification (
      id text primary key,
      user_id text not null,
      is_read integer not null,
      created_at text not null,
      content text not null
    );
    create index if not exists notification_by_age on notification (user_id, created_at desc);
    create table if not exists push_token (token text primary key, user_id text not null, app_version text);
    create table if not exists notification_preference (user_id text primary key, daily_scene integer not null);
    create table if not exists push_opening (user_id text not null, qid text not null, opened_at text not null);
  `,
  routes: [
    route({
      method: 'GET',
      path: '/api/v1/me/notifications',
      access: 'learner',
      query: pageQuery({ usual: 20, most: 50 }),
      handler({ query: { page, limit }, learner, db }) {
        // Pages count from 1: page 3 at 20 a page skips (3 - 1) * 20 = 40 rows. The id breaks ties
        // in created_at, so rows of one moment keep their places between pages.
        const rows = db
          .prepare('select * from notification where user_id = ? order by created_at desc, id limit ? offset ?')
          .all(learner.id, limit, (page - 1) * limit) as NotificationRow[];
        return { data: rows.map(showNotification) };
      },
    }),

    route({
      method: 'PATCH',
      path: '/api/v1/me/notifications/:id/read',
      access: 'learner',
      handler({ params, learner, db }) {
        const { changes } = db
          .prepare('update notification set is_read = 1 where id = ? and user_id = ?')
          .run(params.id, learner.id);
        // SQLite counts matched rows even when the value stays the same, so marking a read
        // notification again succeeds. Zero means that the id is unknown or another learner's, and
        // the reply does not tell which.
        if (changes === 0) throw new Refusal(404, 'NOTIFICATION_NOT_FOUND', 'There is no such notification');
        return { data: { id: params.id } };
      },
    }),

    route({
      method: 'PATCH',
      path: '/api/v1/me/notifications/read-all',
      access: 'learner',
      handler({ learner, db }) {
        const { changes } = db.prepare('update notification set is_read = 1 where user_id = ?').run(learner.id);
        return { data: { count: changes } };
      },
    }),

    route({
      method: 'POST',
      path: '/api/v1/me/notifications/opened',
      access: 'learner',
      body: z.object({ qid: z.string().regex(UUID) }),
      handler({ body, learner, db, now }) {
        db.prepare('insert into push_opening values (?, ?, ?)').run(learner.id, body.qid, now.toISOString());
        return { data: null };
      },
    }),

    route({
      method: 'PUT',
      path: '/api/v1/me/fcm-token',
      access: 'learner',
      body: z.object({ token: z.string().trim().min(1).max(4_096), appVersion: z.string().max(50).optional() }),
      /** A device that changes hands stops ringing for the learner before. */
      handler({ body, learner, db }) {
        // The token is the primary key, so registering it again replaces its owner. A learner may
        // hold several tokens.
        db.prepare('insert or replace into push_token values (?, ?, ?)').run(body.token, learner.id, body.appVersion);
        return { data: null };
      },
    }),

    route({
      method: 'DELETE',
      path: '/api/v1/me/fcm-token',
      access: 'learner',
      handler({ learner, db }) {
        // The request names no device, so all the learner's tokens go.
        db.prepare('delete from push_token where user_id = ?').run(learner.id);
        return { data: null };
      },
    }),

    route({
      method: 'PATCH',
      path: '/api/v1/me/notification-prefs',
      access: 'learner',
      body: z.strictObject({ daily_scene: z.boolean() }),
      handler({ body, learner, db }) {
        // better-sqlite3 does not bind booleans, hence the number. The learner is the primary key,
        // so a change replaces the one row.
        db.prepare('insert or replace into notification_preference values (?, ?)').run(
          learner.id,
          Number(body.daily_scene),
        );
        return { data: body };
      },
    }),
  ],
};

/**
 * What a sender supplies; the three fields left out are kept in columns.
 */
export type NotificationContent = Omit<InboxNotification, 'id' | 'isRead' | 'createdAt'>;

interface NotificationRow {
  id: string;
  is_read: number;
  created_at: string;
  content: string;
}

/**
 * The caller gives the time that the inbox sorts by and may mark the message read, so one can be
 * placed in the past without showing as new.
 */
export function sendNotification(
  db: Database,
  userId: string,
  at: Date,
  content: NotificationContent,
  isRead = false,
): void {
  db.prepare('insert into notification values (?, ?, ?, ?, ?)').run(
    randomUUID(),
    userId,
    Number(isRead),
    at.toISOString(),
    JSON.stringify(content),
  );
}

/**
 * The columns follow the spread, so they win over fields of the same name in the stored JSON.
 */
const showNotification = (row: NotificationRow): InboxNotification => ({
  ...(JSON.parse(row.content) as NotificationContent),
  id: row.id,
  isRead: row.is_read === 1,
  createdAt: row.created_at,
});
