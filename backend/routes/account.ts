/*
 * Lets a signed-in learner change the profile and password, upload a picture and confirm a player
 * link. A new picture takes two requests: the upload stores the file and returns its key, and that
 * key can then be sent as avatarUrl. Both sides build the folder with uploadFolder, so the key
 * passes the ownership check. What is not allowed is thrown as a Refusal with a status and a code.
 */
import { randomUUID } from 'node:crypto';
import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { APIError } from 'better-auth/api';
import { z } from 'zod';
import { type Family, formBody, Refusal, route } from '../contract';

const LARGEST_PICTURE_BYTES = 10_000_000;

export const account: Family = {
  tables: `
    create table if not exists player_link (
      challenge text primary key,
      code text not null,
      user_id text not null,
      created_at text not null
    );
  `,
  routes: [
    route({
      method: 'PUT',
      path: '/api/v1/me/profile',
      access: 'learner',
      body: z
        .object({
          fullName: z.string().min(1), // any name with which one can sign up
          avatarUrl: z.string().trim().min(1).max(1_000).nullable(),
          cefrLevel: z.enum(['A2', 'B1', 'B2']),
        })
        .partial()
        .refine((changes) => Object.keys(changes).length > 0, 'There is nothing to change'),
      handler({ body, learner, db, now }) {
        // A field that was left out keeps its present value. Null is not left out: an avatarUrl of
        // null removes the picture.
        const { fullName = learner.name, avatarUrl = learner.image, cefrLevel = learner.cefrLevel } = body;
        // Looks at the body and not at the merged value, so a picture that is merely kept is not
        // checked again.
        if (body.avatarUrl && !isOwnPicture(learner.id, body.avatarUrl)) {
          throw new Refusal(
            400,
            'AVATAR_NOT_ALLOWED',
            'The avatar is neither an uploaded picture of yours nor an address',
          );
        }
        db.prepare('update user set name = ?, image = ?, cefrLevel = ?, updatedAt = ? where id = ?').run(
          fullName,
          avatarUrl,
          cefrLevel,
          now.toISOString(),
          learner.id,
        );
        return { data: { fullName, avatarUrl, cefrLevel } };
      },
    }),

    route({
      method: 'POST',
      path: '/api/v1/me/change-password',
      access: 'learner',
      body: z.object({
        currentPassword: z.string().min(1).max(128),
        newPassword: z.string().min(8).max(128),
        revokeOtherSessions: z.boolean().default(false),
      }),
      async handler({ body: { revokeOtherSessions, ...body }, auth, headers }) {
        try {
          await auth.api.changePassword({ body, headers });
        } catch (error) {
          // What the auth library refuses becomes a 400 with its own message; other errors go on
          // as they are.
          if (error instanceof APIError) throw new Refusal(400, 'INVALID_PASSWORD', error.message);
          throw error;
        }
        // Asked for in the same call, this would end the caller's own session too.
        if (revokeOtherSessions) await auth.api.revokeOtherSessions({ headers });
        return { data: null };
      },
    }),

    route({
      method: 'POST',
      path: '/api/v1/uploads',
      access: 'learner',
      status: 201,
      maxBytes: LARGEST_PICTURE_BYTES,
      body: formBody,
      async handler({ body, learner, storeFolder }) {
        const file = body.get('file');
        if (!(file instanceof File)) throw new Refusal(400, 'FILE_MISSING', 'The form has no file');
        const bytes = Buffer.from(await file.arrayBuffer());
        const ending = pictureEnding(bytes);
        if (!ending) throw new Refusal(400, 'FILE_NOT_ALLOWED', 'Only JPEG, PNG and WebP pictures can be uploaded');
        // The random name keeps a new upload from overwriting an older one, and the ending follows
        // the bytes and not the name that was sent.
        const key = `${uploadFolder(learner.id)}${randomUUID()}.${ending}`;
        mkdirSync(dirname(join(storeFolder, key)), { recursive: true });
        writeFileSync(join(storeFolder, key), bytes);
        return { data: { key } };
      },
    }),

    route({
      method: 'POST',
      path: '/api/v1/auth/player-link',
      access: 'learner',
      body: z.object({ challenge: z.string().regex(/^[\w-]{43}$/) }),
      /** A challenge belongs to whoever confirms it first. */
      handler({ body: { challenge }, learner, db, now }) {
        // The challenge is the primary key, so a second insert changes nothing. The same learner
        // then reads back the first code, while another learner finds no row below and gets the
        // 409.
        db.prepare('insert or ignore into player_link values (?, ?, ?, ?)').run(
          challenge,
          randomUUID(),
          learner.id,
          now.toISOString(),
        );
        const code = db
          .prepare('select code from player_link where challenge = ? and user_id = ?')
          .pluck()
          .get(challenge, learner.id) as string | undefined;
        if (!code) throw new Refusal(409, 'CHALLENGE_TAKEN', 'Somebody else has confirmed this request');
        return { data: { code } };
      },
    }),
  ],
};

const uploadFolder = (userId: string) => `uploads/${userId}/`;

function isOwnPicture(userId: string, avatar: string): boolean {
  const folder = uploadFolder(userId);
  // A name with a slash could lead out of the folder again.
  const isUploaded = avatar.startsWith(folder) && !avatar.slice(folder.length).includes('/');
  return isUploaded || /^https?:\/\//.test(avatar);
}

/** Told from the first bytes: what a file says of itself is not to be trusted. */
function pictureEnding(bytes: Buffer): string | null {
  // Latin-1 turns one byte into one character, so the text can be compared with the signatures
  // byte by byte.
  const start = bytes.toString('latin1', 0, 12);
  if (start.startsWith('\xff\xd8\xff')) return 'jpg';
  if (start.startsWith('\x89PNG\r\n\x1a\n')) return 'png';
  // Bytes 0 to 3 say RIFF, 4 to 7 hold a length and 8 to 11 say WEBP, which is why twelve bytes
  // are read.
  if (start.startsWith('RIFF') && start.endsWith('WEBP')) return 'webp';
  return null;
}
