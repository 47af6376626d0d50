/*
 * Tests the API over HTTP against one running backend, mostly as two seeded learners. The backend
 * and its data are shared, so what a test leaves behind is there for the next, and several
 * expectations rest on that order. Tests that move the backend's clock put it back at their end.
 * The last test restarts the backend and ends a session, and signs that learner in again.
 */
import type { Data } from '@/api/operations';
import type { FlashcardPage } from '@/api/shapes/flashcards';
import type { LibraryFeedResponse } from '@/api/shapes/feeds';
import type { GrammarRoadmap } from '@/api/shapes/grammar';
import type { InboxNotification } from '@/api/shapes/notifications';
import { videoNamed } from '../content/catalog';
import { LEARNER_PASSWORD, learners } from '../seed/learners';
import { TestBackend } from '../testing';

/**
 * Started once for the whole run, not once for each test.
 */
const backend = new TestBackend();
const film = videoNamed('a-cake-for-number-nine');
/**
 * Session tokens, not names: this one belongs to the fresh seeded learner, the next to the one
 * midway.
 */
let sara: string;
let omid: string;

beforeAll(async () => {
  // Signing in needs a running server, so the start is awaited before the two sign-ins run side by
  // side.
  await backend.start();
  [sara, omid] = await Promise.all([backend.signIn(learners.fresh.email), backend.signIn(learners.midway.email)]);
});
afterAll(() => backend.dispose());

/**
 * Puts the token first, so that a call reads as who does what. The body type is a claim by the
 * caller and is not checked.
 */
const ask = <Body = unknown>(token: string, method: string, path: string, body?: unknown) =>
  backend.ask<Body>(method, path, body, token);
const statusOf = async (token: string, method: string, path: string, body?: unknown) =>
  (await ask(token, method, path, body)).status;
/**
 * Fetches a single page, which is enough for these two learners but not for the veteran, whose
 * test goes through the pages itself.
 */
const cardsOf = async (token: string) =>
  (await ask<FlashcardPage>(token, 'GET', '/api/v1/me/flashcards?page=1&limit=200')).body.data ?? [];
/**
 * Measures from the clock of the test process, so it fits the backend's dates only while the
 * backend's clock is not shifted. 86,400,000 ms make a day.
 */
const daysUntil = (date: string | null = null) => (Date.parse(date ?? '') - Date.now()) / 86_400_000;

describe('flashcards', () => {
  const card = { word: 'Piece of cake', aiBaseTranslation: 'مثل آب خوردن', type: 'idiom', clientCardId: 'local-1' };

  beforeEach(async () => {
    // Sara's cards outlive a test, so each one here begins by deleting them.
    for (const { id } of await cardsOf(sara)) await ask(sara, 'DELETE', `/api/v1/me/flashcards/${id}`);
  });

  test('a card that arrives twice, or from a second device, is one card', async () => {
    const add = async (body: object) =>
      (await ask<{ data: { id: string } }>(sara, 'POST', '/api/v1/me/flashcards', body)).body.data.id;
    const id = await add(card);
    // The same card sent again, as after a lost answer, gives the same id.
    expect(await add(card)).toBe(id);
    // Here the client id differs, and the word matches only once case and outer spaces are
    // ignored. The next check shows that the first spelling is kept.
    expect(await add({ ...card, word: ' piece of CAKE ', clientCardId: 'other-device' })).toBe(id);
    expect(await cardsOf(sara)).toMatchObject([
      { id, vocabulary: { word: 'Piece of cake', aiBaseTranslation: 'مثل آب خوردن' }, type: 'idiom', boxNumber: 1 },
    ]);
    // A card that has not been graded has no date yet.
    expect((await cardsOf(sara))[0]?.nextReviewDate).toBeNull();
  });

  test('a late deletion does not take a card that was saved again since', async () => {
    const add = async (clientCardId: string) =>
      (await ask<{ data: { id: string } }>(sara, 'POST', '/api/v1/me/flashcards', { word: 'late', clientCardId })).body;
    const { id } = (await add('one')).data;
    // Uses fetch directly because the helper has no way to pass the header with the action's age,
    // which is in seconds.
    const remove = async (age: number) => {
      const headers = { authorization: `Bearer ${sara}`, 'x-action-age': String(age) };
      return (await fetch(`${backend.address}/api/v1/me/flashcards/${id}`, { method: 'DELETE', headers })).status;
    };
    await backend.control('POST', 'clock', { offsetMs: 60_000 });
    // Another client id but the same word, so this saves the existing card again, at second 60.
    await add('two');
    await backend.control('POST', 'clock', { offsetMs: 120_000 });
    // At second 120 an age of 90 puts the deletion at second 30, before the second save, so it is
    // refused. An age of 30 puts it at second 90, after the save, and it goes through. The repeat
    // finds no card.
    expect(await remove(90)).toBe(412);
    expect(await remove(30)).toBe(200);
    expect(await remove(30)).toBe(404);
    // Later tests compare dates with the real time, so the shift must not stay.
    await backend.control('POST', 'clock', { offsetMs: 0 });
  });

  test('grades and edits change the card; another learner cannot reach it', async () => {
    await ask(sara, 'POST', '/api/v1/me/flashcards', card);
    const [own] = await cardsOf(sara);
    const path = `/api/v1/me/flashcards/${own?.id}`;
    const edit = { word: 'Piece of cake', type: 'idiom', aiBaseTranslation: 'خیلی آسان' };

    // Someone else's card answers 404, just like one that does not exist. These come before Sara's
    // own edit, which then shows that the card is still there.
    expect(await statusOf(omid, 'PUT', path, edit)).toBe(404);
    expect(await statusOf(omid, 'POST', `${path}/review`, { quality: 5 })).toBe(404);
    expect(await statusOf(omid, 'DELETE', path)).toBe(404);

    expect(await statusOf(sara, 'PUT', path, edit)).toBe(200);
    // This grade moves the card from box 1 to box 2, which brings it back in two days.
    expect(await statusOf(sara, 'POST', `${path}/review`, { quality: 4 })).toBe(200);
    const [after] = await cardsOf(sara);
    expect(after).toMatchObject({ boxNumber: 2, vocabulary: { aiBaseTranslation: 'خیلی آسان' } });
    // Two decimal places allow a difference of 0.005 days, about seven minutes, which leaves room
    // for the time the requests take.
    expect(daysUntil(after?.nextReviewDate)).toBeCloseTo(2, 2);

    // Given three days ago without a network: it takes the card on from there.
    const headers = { authorization: `Bearer ${sara}`, 'content-type': 'application/json', 'x-action-age': '259200' };
    const late = { method: 'POST', headers, body: JSON.stringify({ quality: 5 }) };
    expect((await fetch(`${backend.address}${path}/review`, late)).status).toBe(200);
    // The second grade sets an interval of 5 days. It counts from when the grade was given, 3 days
    // ago, so 2 days remain.
    expect(daysUntil((await cardsOf(sara))[0]?.nextReviewDate)).toBeCloseTo(5 - 3, 2);

    expect(await statusOf(sara, 'DELETE', path)).toBe(200);
    expect(await cardsOf(sara)).toEqual([]);
  });

  // A word without letters, an unknown type, a negative timestamp, and an array in place of an
  // object. The extra brackets in the last row are needed because the outer ones hold the test's
  // arguments.
  test.each([[{ ...card, word: ' ?! ' }], [{ ...card, type: 'poem' }], [{ ...card, videoTimestamp: -1 }], [[card]]])(
    'refuses %j',
    async (body) => {
      expect(await statusOf(sara, 'POST', '/api/v1/me/flashcards', body)).toBe(400);
    },
  );

  test('the heavy learner reads all cards page by page, each once', async () => {
    const parvin = await backend.signIn(learners.veteran.email);
    const seen = new Set<string>();
    let pages = 1;
    // Begins with one assumed page, and the first answer sets the real number.
    for (let page = 1; page <= pages; page += 1) {
      const { body } = await ask<FlashcardPage>(parvin, 'GET', `/api/v1/me/flashcards?page=${page}&limit=200`);
      for (const { id } of body.data ?? []) seen.add(id);
      pages = body.totalPages ?? 0;
    }
    // 25 pages of at most 200 cards can just hold 5,000, so a card that came twice would leave the
    // set short.
    expect([seen.size, pages]).toEqual([5_000, 25]);
  });
});

test('the library follows what is watched and saved', async () => {
  const libraryOf = async () => (await ask<LibraryFeedResponse>(sara, 'GET', '/api/v1/feed/library')).body;
  const start = { videoId: film.id, positionSec: 0, platform: 'android', source: 'home' };
  const { body } = await ask<{ data: { sessionId: string } }>(sara, 'POST', '/api/v1/watch/sessions', start);
  const { sessionId } = body.data;
  const report = { positionSec: 40, watchedDeltaSec: 40 };

  // Omid tries Sara's session while it is still open, so the 404 is due to the owner and not to an
  // ended session.
  expect(await statusOf(omid, 'PATCH', '/api/v1/watch/progress', { ...report, sessionId })).toBe(404);
  expect(await statusOf(omid, 'POST', `/api/v1/watch/sessions/${sessionId}/end`, report)).toBe(404);
  expect(await statusOf(sara, 'PATCH', '/api/v1/watch/progress', { ...report, sessionId })).toBe(200);
  expect(await statusOf(sara, 'POST', `/api/v1/watch/sessions/${sessionId}/end`, report)).toBe(200);

  // Second 273 of 546 is exactly half, hence the 50 percent below.
  const progress = { videoId: film.id, lastWatchedSecond: 273, durationSeconds: 546, isCompleted: false };
  await ask(sara, 'PUT', '/api/v1/me/video-progress', progress);
  await ask(sara, 'POST', '/api/v1/watchlist/toggle', { mediaId: film.id, mediaType: 'movie' });
  const library = await libraryOf();
  expect(library).toMatchObject({
    continue_watching: [{ id: film.id, watched_seconds: 273, progress_percentage: 50 }],
    my_watchlist: [{ id: film.id, level: 'Intermediate', status: 'PUBLISHED' }],
    user_stats: { current_streak_days: 1, daily_study_time_minutes: 2 },
  });

  // Completion takes the film off the list to continue, and a second toggle takes it off the
  // watchlist.
  await ask(sara, 'PUT', '/api/v1/me/video-progress', { ...progress, lastWatchedSecond: 540, isCompleted: true });
  await ask(sara, 'POST', '/api/v1/watchlist/toggle', { mediaId: film.id, mediaType: 'movie' });
  expect(await libraryOf()).toMatchObject({ continue_watching: [], my_watchlist: [] });
  // Media that the catalog does not know cannot be saved.
  expect(await statusOf(sara, 'POST', '/api/v1/watchlist/toggle', { mediaId: 'x', mediaType: 'movie' })).toBe(404);
});

test('a video of unknown length is in progress without a share', async () => {
  const { id: videoId } = videoNamed('the-crooked-spoon-at-sea');
  // Leaves out durationSeconds, so there is no length to work out a percentage from.
  await ask(sara, 'PUT', '/api/v1/me/video-progress', { videoId, lastWatchedSecond: 20, isCompleted: false });
  const { body } = await ask<LibraryFeedResponse>(sara, 'GET', '/api/v1/feed/library');
  // An array must match in length too, so this also counts on the film from the test before having
  // left the list.
  expect(body.continue_watching).toMatchObject([{ id: videoId, duration_seconds: 0, progress_percentage: 0 }]);
});

test('a grammar report that comes twice counts once, and a wrong answer later takes no passed quiz back', async () => {
  const report = (body: object) => ask(sara, 'POST', '/api/v1/grammar/concepts/have-to/progress', body);
  const roadmap = async () => (await ask<Data<GrammarRoadmap>>(sara, 'GET', '/api/v1/grammar/roadmap')).body.data;
  await report({ quiz_passed: true, srs_mastered: true });
  // The state after one report, against which the whole roadmap is compared after the second.
  const once = await roadmap();
  await report({ quiz_passed: true, srs_mastered: true });
  expect(await roadmap()).toEqual(once);
  await report({ quiz_passed: false });
  // The concepts are nested in acts and are flattened for the search. An empty fallback makes the
  // expectation fail instead of the lookup throwing.
  const concepts = (await roadmap())?.acts?.flatMap((act) => act.concepts) ?? [];
  // The passed quiz stays passed after the failed report, although the concept does not read as
  // mastered.
  expect(concepts.find(({ concept_key }) => concept_key === 'have-to')).toMatchObject({
    quiz_passed: true,
    mastered: false,
  });
});

test('read marks reach only the own inbox', async () => {
  const inbox = async () =>
    (await ask<{ data: InboxNotification[] }>(omid, 'GET', '/api/v1/me/notifications?page=1&limit=50')).body.data;
  // The seed has to give Omid at least one unread message, or the path below would hold no real
  // id.
  const unread = (await inbox()).filter(({ isRead }) => !isRead);
  const first = `/api/v1/me/notifications/${unread[0]?.id}/read`;

  expect(await statusOf(sara, 'PATCH', first)).toBe(404);
  await ask(sara, 'PATCH', '/api/v1/me/notifications/read-all');
  // Sara marks her whole inbox as read, and Omid's count must not move.
  expect((await inbox()).filter(({ isRead }) => !isRead)).toHaveLength(unread.length);

  await ask(omid, 'PATCH', first);
  // Marking one message lowers the count by exactly one, so the others are left alone.
  expect((await inbox()).filter(({ isRead }) => !isRead)).toHaveLength(unread.length - 1);
  await ask(omid, 'PATCH', '/api/v1/me/notifications/read-all');
  expect((await inbox()).every(({ isRead }) => isRead)).toBe(true);
});

describe('account', () => {
  // Makes a new account for each password test, so the shared learners keep their passwords and
  // sessions.
  const signUp = async (email: string) => {
    const body = { name: 'Niloofar', email, password: 'first-password' };
    const answer = await backend.ask<{ token: string }>('POST', '/api/auth/sign-up/email', body);
    return answer.body.token;
  };
  const sessionOf = async (token: string) =>
    (await ask<{ user: { id: string } } | null>(token, 'GET', '/api/auth/get-session')).body;

  test('a new password ends the other sessions when asked, and a wrong one ends none', async () => {
    const token = await signUp('niloofar@noka.example');
    // A second session of the same account, as from another device.
    const other = await backend.signIn('niloofar@noka.example', 'first-password');
    const change = { currentPassword: 'wrong', newPassword: 'second-password', revokeOtherSessions: true };

    // The request asks to end other sessions but carries a wrong password. The other session must
    // survive, so the password has to be checked first.
    const refused = await ask(token, 'POST', '/api/v1/me/change-password', change);
    expect(refused).toMatchObject({ status: 400, body: { message: 'Invalid password' } });
    expect(await sessionOf(other)).not.toBeNull();

    // Changes the object in place; the rest of the request stays the same, so the password alone
    // explains the new result.
    change.currentPassword = 'first-password';
    expect(await statusOf(token, 'POST', '/api/v1/me/change-password', change)).toBe(200);
    // The session that made the change goes on, while the other one ends.
    expect(await sessionOf(token)).toMatchObject({ user: { name: 'Niloofar', role: 'user' } });
    expect(await sessionOf(other)).toBeNull();
    // signIn throws on a refusal, with the status in its message.
    await expect(backend.signIn('niloofar@noka.example', 'first-password')).rejects.toThrow('401');
  });

  test('a forgotten password is replaced with the token from the mail', async () => {
    await signUp('babak@noka.example');
    const asked = await backend.ask('POST', '/api/auth/request-password-reset', { email: 'babak@noka.example' });
    expect(asked.body).toMatchObject({ status: true });
    // The test has no mailbox, so a control route hands over the token that the mail would carry.
    const [mail] = await backend.control<{ email: string; token: string }[]>('GET', 'password-resets');
    const replaced = await backend.ask('POST', '/api/auth/reset-password', {
      token: mail?.token,
      newPassword: 'third-password',
    });
    expect(replaced.status).toBe(200);
    // Needs no expectation, because a refused sign-in throws and fails the test.
    await backend.signIn('babak@noka.example', 'third-password');
  });

  test('an uploaded picture becomes the avatar of its owner only', async () => {
    const upload = async (bytes: string, type: string) => {
      const form = new FormData();
      // In latin1 each character becomes one byte, which keeps \x89 whole; UTF-8 would turn it
      // into two bytes and spoil the signature.
      form.append('file', new Blob([Buffer.from(bytes, 'latin1')], { type }), 'me.png');
      return ask<{ data: { key: string } }>(sara, 'POST', '/api/v1/uploads', form);
    };
    // The declared type says PNG but the bytes do not, so the content decides.
    expect((await upload('<script>alert(1)</script>', 'image/png')).status).toBe(400);

    // Only the opening signature is that of a PNG, which is enough for the upload to pass.
    const picture = '\x89PNG\r\n\x1a\n and so on';
    const { key } = (await upload(picture, 'image/png')).body.data;
    const served = await fetch(`${backend.address}/noka/${key}`);
    expect(served.headers.get('content-type')).toBe('image/png');
    // Compares the bytes as well, so the file must come back unchanged.
    expect(Buffer.from(await served.arrayBuffer()).toString('latin1')).toBe(picture);

    const omidId = (await sessionOf(omid))?.user.id;
    // Omid tries Sara's key as it is, then through a path that starts in his own folder and climbs
    // out of it. Both must fail.
    for (const avatarUrl of [key, key.replace('uploads/', `uploads/${omidId}/../`)])
      expect(await statusOf(omid, 'PUT', '/api/v1/me/profile', { avatarUrl })).toBe(400);
    // A blank name and one of 101 letters are also answered with 200. The proper name comes last,
    // because the session check below reads what the final request left.
    for (const fullName of [' ', 'S'.repeat(101), 'Sara M.'])
      expect(await statusOf(sara, 'PUT', '/api/v1/me/profile', { fullName, avatarUrl: key })).toBe(200);
    expect(await sessionOf(sara)).toMatchObject({ user: { name: 'Sara M.', image: key, cefrLevel: null } });
  });

  test('Google signs in without a network', async () => {
    const { status, body } = await backend.ask('POST', '/api/auth/sign-in/social', { provider: 'google' });
    expect([status, body]).toMatchObject([200, { user: { name: 'Google Learner' } }]);
  });
});

test('the sixth message within an hour has to wait', async () => {
  const idea = { kind: 'suggestion', title: null, mediaKind: null, area: 'player', appVersion: '1.0.0' };
  const send = (message: string) =>
    statusOf(sara, 'POST', '/api/v1/feedback', { ...idea, platform: 'android', message });
  // The blank message is refused and does not use up the allowance, as five more still pass.
  expect(await send('  ')).toBe(400);
  const statuses = [];
  // Sent one after another, since the order of the statuses matters.
  for (let count = 1; count <= 6; count += 1) statuses.push(await send(`Idea ${count}`));
  expect(statuses).toEqual([201, 201, 201, 201, 201, 429]);
  // One millisecond more than an hour, so the earlier messages fall out of the window.
  await backend.control('POST', 'clock', { offsetMs: 3_600_001 });
  expect(await send('Later')).toBe(201);
  await backend.control('POST', 'clock', { offsetMs: 0 });
});

test('a learner comes from one institute', async () => {
  const arrive = (code: string) =>
    statusOf(sara, 'POST', `/api/v1/institutes/${code}/attribute`, { source: 'deep_link' });
  // The awaits run from left to right. The unknown code leaves no record, so the second call
  // succeeds, and the third meets the record of the second.
  expect([await arrive('NOBODY'), await arrive('SEPIDAR'), await arrive('BAHAR-ENGLISH')]).toEqual([404, 200, 409]);
});

test('Nok rests a prompt that was answered, shown three times or followed unasked', async () => {
  const current = async () =>
    (await ask<{ data: { id: string } | null }>(sara, 'GET', '/api/v1/nok-prompts/current?placement=home')).body.data;
  const tell = (id: string | undefined, type: string) =>
    ask(sara, 'POST', `/api/v1/nok-prompts/${id}/events`, { type });
  // The prompts are taken as they come, since the test cares about when they change and not about
  // which they are.
  const first = await current();
  await tell(first?.id, 'shown');
  // Being shown once does not retire a prompt; dismissing it does.
  expect(await current()).toEqual(first);
  await tell(first?.id, 'dismissed');
  const second = await current();
  expect(second?.id).not.toBe(first?.id);
  // Sets the learner's path progress through a control route, without going through the lessons.
  const walk = (done: object) => backend.control('PUT', 'path', { email: learners.fresh.email, ...done });
  await walk({ challenge: 'crooked-spoon-10', steps: 1 });
  expect(await current()).toBeNull(); // it led to the path
  // Clearing the progress takes away the reason for the second prompt to rest, so the three
  // showings below are what silences it.
  await walk({});
  for (let count = 1; count <= 3; count += 1) await tell(second?.id, 'shown');
  expect(await current()).toBeNull();
});

test('a restart keeps sessions and cards; an ended session opens nothing', async () => {
  const before = await cardsOf(omid);
  // Makes sure there is something to lose, so the comparison after the restart is not between two
  // empty lists.
  expect(before).toHaveLength(60);
  await backend.stop();
  await backend.start();
  // The old token still works after the restart, so this checks the session along with the cards.
  expect(await cardsOf(omid)).toEqual(before);

  await backend.control('POST', 'expire-sessions', { email: learners.midway.email });
  // An ended session gets 401 from the API, while the session route answers with null.
  expect(await statusOf(omid, 'GET', '/api/v1/me/flashcards')).toBe(401);
  expect((await ask(omid, 'GET', '/api/auth/get-session')).body).toBeNull();
  // Replaces the dead token, so that the shared variable is usable again.
  omid = await backend.signIn(learners.midway.email, LEARNER_PASSWORD);
});
