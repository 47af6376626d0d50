/*
 * Walks through the API of the development backend as one signed-in learner and gathers the body
 * of each answer under its endpoint template. Every recorded request goes through one local helper
 * that fills in the ids, sends, checks the status and stores the body. The order matters: later
 * requests take their ids from earlier answers, and two control calls put the learner at a certain
 * place of a path before the requests that depend on it. An answer with a status of 300 or more
 * ends the whole walk with an error.
 */
import type { Endpoint, ReplyOf } from '@/api/operations';
import { learners } from '../backend/seed/learners';
import type { TestBackend } from '../backend/testing';

/** What the development backend says to a learner who uses all of the app, by endpoint. */
export async function collectReplies(backend: TestBackend): Promise<Map<Endpoint, unknown>> {
  // The key is the template with its braces, not the filled path, so a second request to the same
  // endpoint replaces the first. `GET /api/v1/paths/home` is asked twice, and only the later
  // answer stays.
  const replies = new Map<Endpoint, unknown>();
  const token = await backend.signIn(learners.midway.email);
  // `Name` is inferred from the endpoint text, which gives each caller the reply type of just that
  // endpoint. The type is a cast: nothing checks the body at run time.
  const ask = async <Name extends Endpoint>(
    endpoint: Name,
    ids: Record<string, string | number> = {},
    body?: unknown,
    query = '',
  ): Promise<ReplyOf<Name>> => {
    const [method = '', path = ''] = endpoint.split(' ');
    // With `{ id: 'c1', dayIndex: 4 }`, `/challenges/{id}/days/{dayIndex}` becomes
    // `/challenges/c1/days/4`. A place without an id becomes empty text, and ids that the path has
    // no place for are ignored, so one `ids` object can serve several endpoints.
    const filled = path.replace(/\{(\w+)\}/g, (_, name: string) => encodeURIComponent(ids[name] ?? ''));
    const answer = await backend.ask(method, filled + query, body, token);
    // Thrown before the body is stored, so the map never holds an error answer.
    if (answer.status >= 300) throw new Error(`${endpoint}: ${answer.status} ${JSON.stringify(answer.body)}`);
    replies.set(endpoint, answer.body);
    return answer.body as ReplyOf<Name>;
  };

  await ask('GET /api/v1/academy/feed');
  await ask('GET /api/user/library-updates');
  await ask('GET /api/v1/watchlist');
  const { sections } = await ask('GET /api/v1/home/feed');
  const { continue_watching: watching } = await ask('GET /api/v1/feed/library');
  const titles = sections.flatMap(({ items }) => items);
  // The details, the session and the grammar below all use this id, so their recordings tell of
  // one and the same film.
  const filmId = watching[0]?.id ?? '';
  const seriesId = titles.find(({ kind }) => kind === 'series')?.id ?? '';
  await ask('GET /api/v1/search', {}, undefined, '?q=a');
  await ask('GET /api/v1/videos/explore');
  await ask('GET /api/v1/videos/{id}/details', { id: filmId });
  await ask('GET /api/v1/videos/{id}', { id: filmId });
  await ask('GET /api/v1/series/{id}', { id: seriesId });
  await ask('GET /api/v1/mobile/series/{id}/details', { id: seriesId });
  const { data: today } = await ask('GET /api/v1/me/daily-scene');
  await ask('GET /api/v1/me/scenes/{id}', { id: today.scene?.id ?? '' });

  await ask(
    'POST /api/v1/watch/sessions',
    {},
    { videoId: filmId, positionSec: 0, platform: 'android', source: 'home' },
  );
  await ask('GET /api/v1/me/video-progress');
  await ask('GET /api/v1/videos/{videoId}/grammar', { videoId: filmId });
  const { data: roadmap } = await ask('GET /api/v1/grammar/roadmap');
  const conceptKey = roadmap.acts?.[0]?.concepts[0]?.concept_key ?? '';
  await ask('GET /api/v1/grammar/concepts/{conceptKey}', { conceptKey });
  await ask('GET /api/v1/grammar/concepts/{conceptKey}/quiz', { conceptKey }, undefined, '?limit=3');

  await ask('GET /api/v1/me/flashcards', {}, undefined, '?limit=5');
  const card = { word: 'umbrella', aiBaseTranslation: 'چتر', clientCardId: 'card-1' };
  await ask('POST /api/v1/me/flashcards', {}, card);
  await ask('GET /api/v1/me/notifications');
  await ask('GET /api/v1/nok-prompts/current', {}, undefined, '?placement=home');
  const phrase = { selectedPhrase: 'look after', context: { currentLine: 'I look after her.' } };
  await ask('POST /api/v1/ai/explain', {}, phrase);
  await ask('GET /api/v1/ai/usage');
  await ask('POST /api/v1/ai/translate', {}, { text: 'umbrella' });
  await ask('POST /api/v1/ai/active-words/prompts', {}, { words: [{ word: 'umbrella' }], variant: 0 });
  const sentence = { word: 'umbrella', task: 'sentence', answer: 'I has a umbrella', input: 'text' };
  await ask('POST /api/v1/ai/active-words/check', {}, sentence);
  // 4,000 characters are a multiple of four, so this is well-formed base64 without padding, for
  // 3,000 bytes.
  const recording = { audio_base64: 'A'.repeat(4_000), format: 'webm', hint_words: ['umbrella'] };
  await ask('POST /api/v1/ai/speech/transcribe', {}, recording);
  await ask('POST /api/v1/auth/player-link', {}, { challenge: 'a'.repeat(43) });
  await ask('POST /api/auth/request-password-reset', {}, { email: learners.midway.email });
  const form = new FormData();
  form.append('file', new Blob(['RIFF0000WEBP']), 'a.webp');
  await ask('POST /api/v1/uploads', {}, form);

  // Control calls go around `ask` and leave nothing in the map. This one has to come before the
  // path's home is asked, since the roadmap takes its id from the active challenge there.
  await backend.control('PUT', 'path', { email: learners.midway.email, challenge: 'manners-in-the-rain', steps: 1 });
  const trail = (await ask('GET /api/v1/paths/home')).data.activeChallenge?.id ?? '';
  await ask('GET /api/v1/challenges/{id}/roadmap', { id: trail });
  const [path] = (await ask('GET /api/v1/paths/catalog')).data;
  await ask('POST /api/v1/paths/enroll', {}, { pathKey: path?.pathKey, trackMinutes: path?.tracks[0]?.trackMinutes });
  // Moves the learner again, after the enrolment. The home asked next gives the challenge and the
  // day for everything that follows.
  await backend.control('PUT', 'path', { email: learners.midway.email, challenge: 'cake-delivery-10', steps: 4 });
  const { activeChallenge, todayDay } = (await ask('GET /api/v1/paths/home')).data;
  const place = { challengeId: activeChallenge?.id ?? '', dayIndex: todayDay?.dayIndex ?? 0 };
  const ids = { id: place.challengeId, dayIndex: place.dayIndex };
  await ask('GET /api/v1/challenges');
  await ask('GET /api/v1/challenges/{id}', ids);
  await ask('GET /api/v1/challenges/{id}/days', ids);
  const { items } = (await ask('GET /api/v1/challenges/{id}/days/{dayIndex}', ids)).data.day;
  // Not every item of a day has a node, so the first one that has is taken for the mission.
  const nodeId = items.find((item) => item.nodeId)?.nodeId ?? '';
  // Made once and sent twice: when the attempt starts and again in the sync, so both speak of the
  // same attempt.
  const clientAttemptId = crypto.randomUUID();
  const { attemptId, preQuestions } = (
    await ask('POST /api/v1/nodes/{id}/attempts', { id: nodeId }, { clientAttemptId, ...place })
  ).data;
  // Picks the first option of each question, right or wrong, as only the shape of the replies
  // matters here. Without questions the list is empty.
  const answersTo = (questions: typeof preQuestions = []) =>
    questions.map(({ id, options }) => ({ questionId: id, optionId: options[0]?.id, answeredMs: 1 }));
  const hint = { questionId: preQuestions[0]?.id, hintType: 'eliminate' };
  await ask('POST /api/v1/attempts/{id}/hints', { id: attemptId }, hint);
  const guesses = { answers: answersTo(preQuestions), playCount: 1 };
  // The questions for after the film come only with this answer, so the guesses must be handed in
  // before the attempt can be completed.
  const { postQuestions } = (await ask('POST /api/v1/attempts/{id}/pre', { id: attemptId }, guesses)).data;
  const now = new Date().toISOString();
  const end = { answers: answersTo(postQuestions), shadowingRecorded: false, clientCompletedAt: now };
  await ask('POST /api/v1/attempts/{id}/complete', { id: attemptId }, end);
  const work = { clientAttemptId, nodeId, ...place, startedAt: now, completedAt: now, playCount: 1 };
  const item = { ...work, preAnswers: guesses.answers, postAnswers: end.answers, shadowingRecorded: false };
  // Sends the attempt that was just completed once more, this time as a whole, with both sets of
  // answers.
  await ask('POST /api/v1/attempts/sync', {}, { items: [item] });
  const lesson = items.find(({ type }) => type === 'grammar_node');
  // Again the first option for each exercise. A day without a grammar lesson gives an empty list.
  const answers = lesson?.lesson?.exercises.map(({ id, options }) => ({ exerciseId: id, answer: options[0] })) ?? [];
  const completion = 'POST /api/v1/challenges/{id}/days/{dayIndex}/items/{itemId}/complete';
  await ask(completion, { ...ids, itemId: lesson?.id ?? '' }, { answers });
  await ask('GET /api/v1/me/xp');
  return replies;
}
