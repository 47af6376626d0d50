/*
 * Serves the learning paths of a signed-in learner: the home screen, the catalog, joining a
 * challenge, its days or missions, finishing a grammar lesson and the XP ledger. A challenge with
 * a non-empty days list runs by days, one without runs by missions, and much of the code branches
 * on that length. Handlers read the learner's finished steps and enrollments from the database,
 * then pass them with the static content to the show functions, which do no writing. Joining
 * writes before it reads the state back, while finishing a lesson reads first, to judge locks and
 * repeats against what stood before.
 */
import type { Database } from 'better-sqlite3';
import { z } from 'zod';
import type {
  ChallengeDay,
  ChallengeDayItem,
  ChallengeDetail,
  ChallengeSummary,
  ChallengeTrack,
  PathGrammarLesson,
  RoadmapNode,
  XpLedgerItem,
} from '@/api/shapes/paths';
import {
  type Challenge,
  challenges,
  type Day,
  findChallenge,
  type Lesson,
  type Mission,
  type Path,
  paths,
  type Step,
} from '../content/challenges';
import { gapIn } from '../content/grammar';
import { type Family, pageQuery, Refusal, route } from '../contract';
import {
  chooseChallenge,
  currentDayIndex,
  type Enrollment,
  type Finished,
  finishStep,
  isDayDone,
  isDone,
  isFinished,
  isStepFinishedToday,
  nextMission,
  NOTHING_NEW,
  pathTables,
  readEnrollments,
  readFinished,
  stepsThatCount,
  XP,
  xpTotal,
} from '../learning/pathProgress';
import { readStreak } from '../learning/studyDays';

/**
 * Study time credited for a finished lesson, whatever time the learner really took.
 */
const LESSON_SECONDS = 120;
/**
 * Upper bound on the answers in one completion request. It lies above MOST_EXERCISES, so a full
 * lesson fits.
 */
const MOST_ANSWERS = 20;
/**
 * Must stay at 100 or below, because exercise ids leave two digits for the index.
 */
const MOST_EXERCISES = 8;

export const learningPaths: Family = {
  tables: pathTables,
  routes: [
    route({
      method: 'GET',
      path: '/api/v1/paths/home',
      access: 'learner',
      handler({ learner, db, now }) {
        const finished = readFinished(db, learner.id);
        // The first enrollment is the active one; showTracks relies on the same order. With no
        // enrollments this is undefined and the fields built from it become null.
        const challenge = readEnrollments(db, learner.id)[0]?.challenge;
        // Optional chaining skips the index call as well when there is no challenge. An index
        // without a day gives undefined, which is sent as null.
        const day = challenge?.days[currentDayIndex(challenge, finished)];
        // Worked out just for a challenge without days, so todayDay and todayNode are not both
        // filled. The result may be false, which the truth test below turns into null.
        const mission = challenge?.days.length === 0 && nextMission(challenge, finished);
        return {
          data: {
            streak: readStreak(db, learner.id, now),
            missionDoneToday: isStepFinishedToday(finished, now),
            activeChallenge: challenge ? showSummary(challenge, finished) : null,
            todayDay: challenge && day ? showDay(challenge, day, finished) : null,
            todayNode: challenge && mission ? showMission(challenge, mission, finished) : null,
            xpTotal: xpTotal(db, learner.id),
            serverNow: now.toISOString(),
          },
        };
      },
    }),

    route({
      method: 'GET',
      path: '/api/v1/paths/catalog',
      access: 'learner',
      query: z.object({ level: z.enum(['A2', 'B1', 'B2']).optional() }),
      handler({ query, learner, db }) {
        const state = stateOf(db, learner.id);
        // Without a level in the query the whole list of paths is offered.
        const offered = paths().filter(({ level }) => !query.level || level === query.level);
        return {
          data: offered.map((path) => ({
            pathKey: path.key,
            level: path.level,
            title: path.title,
            description: path.description,
            category: path.category,
            coverImageUrl: path.coverImageUrl,
            tracks: showTracks(path, state),
          })),
        };
      },
    }),

    route({
      method: 'POST',
      path: '/api/v1/paths/enroll',
      access: 'learner',
      body: z.object({ pathKey: z.string(), trackMinutes: z.number().int() }),
      handler({ body, learner, db, now }) {
        // An unknown path and an unknown length both end as undefined here and share one 404.
        const track = paths()
          .find(({ key }) => key === body.pathKey)
          ?.tracks.find(({ minutes }) => minutes === body.trackMinutes);
        if (!track) throw new Refusal(404, 'PATH_TRACK_NOT_FOUND', 'The path has no such track');
        // The catalog does list such a track, with available set to false, so the app can show it
        // before it can be joined.
        if (!track.challenge) throw new Refusal(409, 'PATH_TRACK_INACTIVE', 'The track is not open yet');
        chooseChallenge(db, learner.id, track.challenge, now);
        // The state has to be read after chooseChallenge, or the answer would lack the new
        // enrollment.
        return { data: showDetail(track.challenge, stateOf(db, learner.id)) };
      },
    }),

    route({
      method: 'GET',
      path: '/api/v1/challenges',
      access: 'learner',
      query: z.object({ category: z.string().optional(), level: z.string().optional() }),
      handler({ query, learner, db }) {
        const finished = readFinished(db, learner.id);
        // The two filters must both match when both are given. The level is a free string here, so
        // an unknown one yields an empty list, while the catalog accepts just its three levels.
        const found = challenges().filter(
          ({ category, level }) =>
            (!query.category || query.category === category) && (!query.level || query.level === level),
        );
        return { data: found.map((challenge) => showSummary(challenge, finished)) };
      },
    }),

    route({
      method: 'GET',
      path: '/api/v1/challenges/:id',
      access: 'learner',
      handler: ({ params, learner, db }) => ({
        data: showDetail(challengeWithId(params.id), stateOf(db, learner.id)),
      }),
    }),

    route({
      method: 'POST',
      path: '/api/v1/challenges/:id/start',
      access: 'learner',
      handler({ params, learner, db, now }) {
        const challenge = challengeWithId(params.id);
        chooseChallenge(db, learner.id, challenge, now);
        return { data: showDetail(challenge, stateOf(db, learner.id)) };
      },
    }),

    route({
      method: 'GET',
      path: '/api/v1/challenges/:id/roadmap',
      access: 'learner',
      handler({ params, learner, db }) {
        const challenge = challengeWithId(params.id);
        const finished = readFinished(db, learner.id);
        // Mission states and currentNodeId rest on the same finished record, so the node shown as
        // available is the one named as current. The id is null when nextMission finds none.
        return {
          data: {
            challenge: showSummary(challenge, finished),
            nodes: challenge.missions.map((mission) => showMission(challenge, mission, finished)),
            currentNodeId: nextMission(challenge, finished)?.id ?? null,
          },
        };
      },
    }),

    route({
      method: 'GET',
      path: '/api/v1/challenges/:id/days',
      access: 'learner',
      handler({ params, learner, db }) {
        const challenge = challengeWithDays(params.id);
        const finished = readFinished(db, learner.id);
        const days = challenge.days.map((day) => showDay(challenge, day, finished));
        return { data: { ...daysHead(challenge, finished), days } };
      },
    }),

    route({
      method: 'GET',
      path: '/api/v1/challenges/:id/days/:dayIndex',
      access: 'learner',
      handler({ params, learner, db }) {
        const challenge = challengeWithDays(params.id);
        const finished = readFinished(db, learner.id);
        // A locked day is shown too, with its status saying so; the lock is enforced when an item
        // is completed.
        const day = showDay(challenge, dayWithIndex(challenge, params.dayIndex), finished);
        return { data: { ...daysHead(challenge, finished), day } };
      },
    }),

    route({
      method: 'POST',
      path: '/api/v1/challenges/:id/days/:dayIndex/items/:itemId/complete',
      access: 'learner',
      body: z.object({
        answers: z.array(z.object({ exerciseId: z.number().int(), answer: z.string().max(500) })).max(MOST_ANSWERS),
      }),
      handler({ params, body, learner, db, now }) {
        const challenge = challengeWithDays(params.id);
        const day = dayWithIndex(challenge, params.dayIndex);
        // The search stays within the day from the URL, so an item of another day gives 404.
        const step = day.steps.find(({ id }) => id === params.itemId);
        if (!step) throw new Refusal(404, 'CHALLENGE_DAY_ITEM_NOT_FOUND', 'The day has no such item');
        if (step.type !== 'grammar_node') {
          throw new Refusal(409, 'CHALLENGE_DAY_WRONG_ITEM_TYPE', 'Only lessons are completed here');
        }
        // This snapshot predates the write below. Both the lock check and the test for a repeated
        // request need the state as it was before this lesson counted.
        const finished = readFinished(db, learner.id);
        // The current day and earlier ones pass. With a current index of 2, days 0 to 2 are open
        // and day 3 is refused.
        if (day.index > currentDayIndex(challenge, finished)) {
          throw new Refusal(403, 'PATH_NODE_LOCKED', 'An earlier day is still open');
        }
        // Built again from the content, so the answers are judged against the server's own
        // exercises and the request cannot bring its own solution.
        const exercises = exercisesOf(step.lesson);
        // An answer to an exercise that the lesson does not have is dropped, so it shows up
        // neither in the results nor in the XP.
        const results = body.answers.flatMap(({ exerciseId, answer }) => {
          const exercise = exercises.find(({ id }) => id === exerciseId);
          if (!exercise) return [];
          // The fallback is for the type checker: exercisesOf places the right answer at
          // correctIndex, so the option exists.
          const answerEn = exercise.options[exercise.correctIndex] ?? '';
          return [{ exerciseId, correct: comparable(answer) === comparable(answerEn), answerEn }];
        });
        // A set, so an exercise answered right twice in one request earns XP once. Two right
        // answers for id 301 and a wrong one for 302 give a size of 1.
        const right = new Set(results.filter(({ correct }) => correct).map(({ exerciseId }) => exerciseId));
        // This only prepares the transaction; nothing is written until finish is called. If
        // finishStep throws, its writes are rolled back together. The step is recorded under
        // doneAs, not under the item id from the URL.
        const finish = db.transaction(() =>
          finishStep(db, learner.id, {
            challenge,
            stepId: step.doneAs,
            score: null,
            xp: right.size * XP.correctExercise,
            reason: 'grammar_first_attempt',
            studiedSeconds: LESSON_SECONDS,
            at: now,
          }),
        );
        // The app sends a completion again when it has missed the answer: that is no second lesson.
        const outcome = isDone(step, finished) ? NOTHING_NEW : finish();
        // The XP total is read after the write, so it includes a fresh award. The results are sent
        // for a repeated request too, judged from the answers it carries.
        return {
          data: {
            dayCompleted: outcome.completedDayIndex !== null,
            alreadyCompleted: !outcome.isFirstAttempt,
            isFirstAttempt: outcome.isFirstAttempt,
            xpAwarded: outcome.xpAwarded,
            xpTotal: xpTotal(db, learner.id),
            results,
          },
        };
      },
    }),

    route({
      method: 'GET',
      path: '/api/v1/me/xp',
      access: 'learner',
      query: pageQuery({ usual: 20, most: 100 }),
      handler({ query: { page, limit }, learner, db }) {
        // A count without grouping yields one row even for a learner with no entries, so pluck
        // gives a number, 0 at the least.
        const totalCount = db
          .prepare('select count(*) from xp_entry where user_id = ?')
          .pluck()
          .get(learner.id) as number;
        // The rowid settles entries of the same moment; without it their order could change
        // between requests and an entry could appear on two pages. Page 3 with a limit of 20 skips
        // 40 rows. The aliases give the columns the names the cast claims, and nothing checks them
        // at run time.
        const items = db
          .prepare(
            `select id, amount, reason, source_id as sourceId, created_at as createdAt from xp_entry
             where user_id = ? order by created_at desc, rowid desc limit ? offset ?`,
          )
          .all(learner.id, limit, (page - 1) * limit) as XpLedgerItem[];
        // 41 entries at 20 a page make 3 pages, and an empty ledger makes 0.
        const totalPages = Math.ceil(totalCount / limit);
        return { data: { xpTotal: xpTotal(db, learner.id), items, page, limit, totalCount, totalPages } };
      },
    }),
  ],
};

/**
 * Case and outer spaces do not matter in an answer; inner spaces and punctuation do.
 */
const comparable = (answer: string) => answer.trim().toLowerCase();

/**
 * Turns a missing challenge into a 404, so callers can go on without a check of their own.
 */
function challengeWithId(id: string): Challenge {
  const challenge = findChallenge(id);
  if (!challenge) throw new Refusal(404, 'PATH_CHALLENGE_NOT_FOUND', 'There is no such challenge');
  return challenge;
}

/**
 * Guards the routes about days: past this point the days list is not empty. A challenge made of
 * missions gets 409, which tells it apart from an unknown id.
 */
function challengeWithDays(id: string): Challenge {
  const challenge = challengeWithId(id);
  if (challenge.days.length === 0) throw new Refusal(409, 'CHALLENGE_NOT_DAY_MODEL', 'The challenge has no days');
  return challenge;
}

/**
 * The index counts from 0 and is a place in the days array, so it has to agree with the day's own
 * index, which the lock check uses. The pattern admits one to four digits: "-1", "1.5" and
 * "length" get 404, while "007" means day 7.
 */
function dayWithIndex({ days }: Challenge, index: string): Day {
  const day = /^\d{1,4}$/.test(index) ? days[Number(index)] : undefined;
  if (!day) throw new Refusal(404, 'CHALLENGE_DAY_NOT_FOUND', 'The challenge has no such day');
  return day;
}

/**
 * What one learner has done and joined. Both parts must belong to the same learner, since the show
 * functions combine them unchecked.
 */
interface State {
  finished: Finished;
  enrollments: Enrollment[];
}

/**
 * Reads the database at each call and keeps nothing, so a handler that writes should call it
 * afterwards.
 */
const stateOf = (db: Database, userId: string): State => ({
  finished: readFinished(db, userId),
  enrollments: readEnrollments(db, userId),
});

/**
 * Progress is counted in days or in missions, depending on the challenge. 3 of 10 done gives 30
 * percent, 1 of 3 gives 33. The challenge needs at least one day or mission, as 0 / 0 has no
 * percentage.
 */
function showSummary(challenge: Challenge, finished: Finished): ChallengeSummary {
  const { id, slug, title, description, level, category, coverImageUrl, trackMinutes, pathKey, days } = challenge;
  const nodeCount = days.length || challenge.missions.length;
  const completedNodeCount = completedCount(challenge, finished);
  return {
    id,
    slug,
    title,
    description,
    level,
    category,
    coverImageUrl,
    trackMinutes,
    pathKey,
    nodeCount,
    completedNodeCount,
    progressPercent: Math.round((100 * completedNodeCount) / nodeCount),
  };
}

/**
 * Has to count the same unit as nodeCount in showSummary, or the percentage would mix days with
 * missions.
 */
const completedCount = ({ days, missions }: Challenge, finished: Finished) =>
  days.length > 0
    ? days.filter((day) => isDayDone(day, finished)).length
    : missions.filter(({ id }) => finished.has(id)).length;

function showDetail(challenge: Challenge, state: State): ChallengeDetail {
  // Compared by identity, so readEnrollments must hand out the very objects that the content
  // module holds; a copy would look like no enrollment.
  const own = state.enrollments.find((one) => one.challenge === challenge);
  const path = paths().find(({ key }) => key === challenge.pathKey);
  // The enrollment is null for a learner who has not joined. Its currentOrderIndex is null for a
  // challenge with days, and also when no mission is left.
  return {
    challenge: showSummary(challenge, state.finished),
    isDayModel: challenge.days.length > 0,
    dayCount: challenge.days.length,
    enrollment: own
      ? {
          status: own.completedAt ? 'completed' : 'active',
          currentDayIndex: currentDayIndex(challenge, state.finished),
          currentOrderIndex: challenge.days.length > 0 ? null : (nextMission(challenge, state.finished)?.order ?? null),
          startedAt: own.startedAt,
          lastActivityAt: own.lastActivityAt,
          completedAt: own.completedAt,
        }
      : null,
    tracks: path ? showTracks(path, state) : [],
  };
}

/**
 * Shows a path's tracks from the learner's side. A track without a challenge still appears,
 * unavailable and with its counts at 0.
 */
const showTracks = ({ tracks }: Path, { finished, enrollments }: State): ChallengeTrack[] =>
  tracks.map(({ minutes, challenge }) => {
    const own = enrollments.find((one) => one.challenge === challenge);
    // Without an enrollment the track shows 0, even if the finished record already holds some of
    // its steps.
    const completedDays = challenge && own ? completedCount(challenge, finished) : 0;
    const dayCount = challenge?.days.length ?? 0;
    // The active test checks for a first enrollment, since for a learner with none both sides
    // would be undefined and thus equal. A dayCount of 0 gives 0 percent instead of a division by
    // zero.
    return {
      trackMinutes: minutes,
      active: enrollments[0] !== undefined && enrollments[0] === own,
      available: challenge !== null,
      challengeId: challenge?.id ?? null,
      dayCount,
      enrolled: own !== undefined,
      status: own ? (own.completedAt ? 'completed' : 'active') : null,
      currentDayIndex: challenge && own ? currentDayIndex(challenge, finished) : null,
      completedDays,
      progressPercent: dayCount > 0 ? Math.round((100 * completedDays) / dayCount) : 0,
    };
  });

/**
 * The part that the list of days and the single day have in common, spread into both answers.
 */
const daysHead = (challenge: Challenge, finished: Finished) => ({
  challengeId: challenge.id,
  level: challenge.level,
  trackMinutes: challenge.trackMinutes ?? 0,
  currentDayIndex: currentDayIndex(challenge, finished),
  completed: isFinished(challenge, finished),
  dayCount: challenge.days.length,
});

/**
 * A finished day counts as completed even if it lies beyond the current one. With day 1 done and a
 * current index of 2, day 1 is completed, day 2 current and day 3 locked.
 */
function showDay(challenge: Challenge, day: Day, finished: Finished): ChallengeDay {
  // The items list holds each step of the day, but the counts cover just those that decide its
  // completion, so itemCount can be smaller than the list.
  const counted = stepsThatCount(day);
  const isCompleted = isDayDone(day, finished);
  const isLocked = !isCompleted && day.index > currentDayIndex(challenge, finished);
  return {
    dayIndex: day.index,
    estMinutes: day.steps.reduce((sum, { minutes }) => sum + minutes, 0),
    items: day.steps.map((step, order) => showStep(step, day, order, finished)),
    status: isCompleted ? 'completed' : isLocked ? 'locked' : 'current',
    lockedBy: isLocked ? 'progress' : null,
    itemCount: counted.length,
    completedItemCount: counted.filter((step) => isDone(step, finished)).length,
  };
}

/**
 * Starts from an item whose type-specific fields are null, and each branch fills in its own. Order
 * is the step's place within the day, from 0.
 */
function showStep(step: Step, day: Day, order: number, finished: Finished): ChallengeDayItem {
  const item = {
    id: step.id,
    dayIndex: day.index,
    order,
    type: step.type,
    estMinutes: step.minutes,
    nodeId: null,
    node: null,
    grammar: null,
  };
  // The type check also narrows the step, so its mission can be read. A scene from 12,000 to
  // 20,000 ms lasts 8,000 ms.
  if (step.type === 'clip_node') {
    const { id, scene } = step.mission;
    const node = {
      id,
      videoId: scene.video.id,
      title: scene.title,
      clipStartMs: scene.startMs,
      clipEndMs: scene.endMs,
      durationMs: scene.endMs - scene.startMs,
      thumbnailUrl: scene.video.backdropUrl,
    };
    return { ...item, nodeId: id, node, completed: isDone(step, finished) };
  }
  // The whole lesson travels with the item, right answers included, so the app can show a result
  // before the completion is sent.
  if (step.type === 'grammar_node') {
    const { key, title, titleFa } = step.lesson.concept;
    const grammar = { conceptId: step.lesson.concept.number, conceptKey: key, title, titleFa };
    return { ...item, grammar, lesson: showLesson(step.lesson), completed: isDone(step, finished) };
  }
  // Cards are reviewed elsewhere: this step never holds a day up.
  return { ...item, completed: isDayDone(day, finished) };
}

/**
 * Translates the content's field names into those of the API. The exercises come from the same
 * function that the completion route uses, which keeps ids and right answers in step. A lesson
 * without a clip passes its empty value on as clipLine.
 */
function showLesson(lesson: Lesson): PathGrammarLesson {
  const { concept, clip } = lesson;
  return {
    conceptKey: concept.key,
    title: concept.title,
    titleFa: concept.titleFa,
    level: concept.level,
    descriptionFa: concept.descriptionFa,
    descriptionEn: concept.descriptionEn,
    structureEn: concept.structure,
    examples: concept.examples,
    mistakes: concept.mistakes.map(({ fa, wrong, correct }) => ({
      mistakeFa: fa,
      wrongEn: wrong,
      correctEn: correct,
    })),
    exercises: exercisesOf(lesson),
    clipLine: clip && {
      nodeId: clip.mission.id,
      videoId: clip.line.video.id,
      text: clip.line.cue.text,
      highlightEn: clip.line.highlight,
      noteFa: clip.line.noteFa,
      atMs: clip.line.cue.startMs,
      startMs: clip.line.cue.startMs,
      endMs: clip.line.cue.endMs,
    },
  };
}

/**
 * Depends on the concept alone, with no chance involved: the app gets the exercises in one request
 * and sends answers in another, and both must see the same ids. Reordering a concept's lines
 * changes which exercise an id means.
 */
const exercisesOf = ({ concept }: Lesson): PathGrammarLesson['exercises'] =>
  concept.lines.slice(0, MOST_EXERCISES).map((line, index) => {
    // The right answer wanders from place to place.
    const correctIndex = (concept.number + index) % (line.wrong.length + 1);
    // Concept 7 with two wrong answers gives id 700 with the right one in place 1 (7 % 3), then id
    // 701 in place 2 (8 % 3). The remainder is at most the number of wrong answers, so the
    // insertion stays in range. toSpliced copies the list and leaves the shared content as it was.
    return {
      id: concept.number * 100 + index,
      type: 'cloze',
      promptEn: gapIn(line),
      options: line.wrong.toSpliced(correctIndex, 0, line.highlight),
      correctIndex,
      explanationFa: line.noteFa,
    };
  });

/**
 * A mission is completed, available or locked. Being finished wins, then the next mission is open,
 * and the others wait for progress.
 */
function showMission(challenge: Challenge, mission: Mission, finished: Finished): RoadmapNode {
  const { id, order, type, scene } = mission;
  // Compared by identity, so nextMission has to return an element of the challenge's own list.
  const isNext = nextMission(challenge, finished) === mission;
  // The score is null for an unfinished mission and for one recorded without a score.
  return {
    id,
    orderIndex: order,
    nodeType: type,
    title: scene.title,
    thumbnailUrl: scene.video.backdropUrl,
    durationMs: scene.endMs - scene.startMs,
    lockState: finished.has(id) ? 'completed' : isNext ? 'available' : 'locked_progress',
    firstAttemptPreScore: finished.get(id)?.score ?? null,
  };
}
