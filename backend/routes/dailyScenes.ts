/*
 * Offers a learner one film scene at a time and keeps which scenes they have finished. The daily
 * route picks from the content with the help of the completed rows in watched_scene, and the start
 * and complete routes write those rows. Both look the scene up first, so an unknown id ends in a
 * 404 before the table is touched. A first completion also passes the scene's length on to the
 * study record.
 */
import type { Database } from 'better-sqlite3';
import type { DailyScene } from '@/api/shapes/scenes';
import { levelsApart, USUAL_LEVEL } from '../content/levels';
import { findScene, phrasesOf, type Scene, scenes } from '../content/scenes';
import { type Family, type Learner, Refusal, route } from '../contract';
import { recordStudy, tehranDayStart } from '../learning/studyDays';
import { timeOfAction } from './flashcards';

const SCENES_A_DAY = 3;

export const dailyScenes: Family = {
  tables: `
    create table if not exists watched_scene (
      user_id text not null,
      scene_id text not null,
      started_at text not null,
      completed_at text,
      primary key (user_id, scene_id)
    ) without rowid;
  `,
  routes: [
    route({
      method: 'GET',
      path: '/api/v1/me/daily-scene',
      access: 'learner',
      handler({ learner, db, now }) {
        const scene = nextScene(db, learner, now);
        return { data: { scene: scene ? showScene(scene) : null } };
      },
    }),

    route({
      method: 'GET',
      path: '/api/v1/me/scenes/:id',
      access: 'learner',
      handler: ({ params }) => ({ data: { scene: showScene(sceneWithId(params.id)) } }),
    }),

    route({
      method: 'POST',
      path: '/api/v1/me/scenes/:id/start',
      access: 'learner',
      handler({ params, learner, db, now }) {
        const { id } = sceneWithId(params.id);
        startScene(db, learner.id, id, now);
        return { data: { id } };
      },
    }),

    route({
      method: 'POST',
      path: '/api/v1/me/scenes/:id/complete',
      access: 'learner',
      /** The start may have got lost on the way, and the same completion may arrive twice. */
      handler({ params, learner, headers, db, now }) {
        const { id, startMs, endMs } = sceneWithId(params.id);
        const endedAt = timeOfAction(headers, now);
        // Makes sure that the update below has a row to find. Where the start did arrive, this
        // changes nothing.
        startScene(db, learner.id, id, now);
        const { changes } = db
          .prepare(
            'update watched_scene set completed_at = ? where user_id = ? and scene_id = ? and completed_at is null',
          )
          .run(endedAt.toISOString(), learner.id, id);
        // The condition on completed_at lets only the first completion change a row, so a repeat
        // adds no study time. A scene from 12000 to 42400 ms counts as 30 seconds.
        if (changes > 0) recordStudy(db, learner.id, endedAt, Math.round((endMs - startMs) / 1000));
        return { data: { id } };
      },
    }),
  ],
};

function sceneWithId(id: string): Scene {
  const scene = findScene(id);
  if (!scene) throw new Refusal(404, 'SCENE_NOT_FOUND', 'There is no such scene');
  return scene;
}

function startScene(db: Database, userId: string, sceneId: string, now: Date): void {
  // The primary key of user and scene turns a second start into a no-op, which keeps the first
  // started_at and a completed_at already set.
  db.prepare('insert or ignore into watched_scene values (?, ?, ?, null)').run(userId, sceneId, now.toISOString());
}

/** The films nearest to the learner's level come first, each from its first scene to its last; some scenes a day. */
function nextScene(db: Database, learner: Learner, now: Date): Scene | undefined {
  const completed = db
    .prepare('select scene_id, completed_at from watched_scene where user_id = ? and completed_at is not null')
    .raw()
    .all(learner.id) as [string, string][];
  const today = tehranDayStart(now).toISOString();
  // Both sides are UTC strings from toISOString, so comparing them as text compares the times.
  // After three completions since the start of the day the learner gets no scene, and the route
  // answers with null.
  if (completed.filter(([, at]) => at >= today).length >= SCENES_A_DAY) return undefined;
  const seen = new Set(completed.map(([id]) => id));
  const distance = ({ video }: Scene) => levelsApart(video.level, learner.cefrLevel ?? USUAL_LEVEL);
  // The filter makes a new array, so sorting does not disturb the list that scenes() gave. The
  // sort is stable: scenes equally far from the level keep their order in that list.
  return scenes()
    .filter(({ id }) => !seen.has(id))
    .sort((a, b) => distance(a) - distance(b))[0];
}

const showScene = (scene: Scene): DailyScene => ({
  id: scene.id,
  videoId: scene.video.id,
  seriesId: scene.video.seriesId,
  startMs: scene.startMs,
  endMs: scene.endMs,
  level: scene.video.level,
  phraseCount: phrasesOf(scene).length,
  sceneNumber: scene.number,
  sceneTotal: scene.total,
  title: scene.title,
  hook: scene.hook,
  artworkUrl: scene.video.backdropUrl,
  durationMs: scene.endMs - scene.startMs,
});
