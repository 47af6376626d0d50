import { z } from 'zod';
import { type Family, route } from '../contract';

export const account: Family = {
  routes: [
    route({
      method: 'PUT',
      path: '/api/v1/me/profile',
      access: 'learner',
      body: z
        .object({
          fullName: z.string().trim().min(1).max(100),
          avatarUrl: z.string().min(1).max(1_000).nullable(),
          cefrLevel: z.enum(['A1', 'A2', 'B1', 'B2', 'C1', 'C2']),
        })
        .partial()
        .refine((changes) => Object.keys(changes).length > 0, 'Nothing to change'),
      handler({ body, learner, db, now }) {
        const { fullName = learner.name, avatarUrl = learner.image, cefrLevel = learner.cefrLevel } = body;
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
  ],
};
