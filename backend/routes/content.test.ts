/*
 * Tests the content routes over HTTP, mostly as a signed-in learner: feeds, search, explore, daily
 * scenes and the grammar course. The first test walks outward from the feeds and search, gathers
 * ids and files in Reached and then asks for each of them; the others check single routes. The
 * tests share one backend and one learner, so the test that adds a card deletes it, and the one
 * that moves the clock puts it back.
 */
import type { Data } from '@/api/operations';
import type { MobileSeriesDetails, SearchResults, VideoDetails } from '@/api/shapes/catalog';
import type {
  AcademyFeedResponse,
  DiscoveryBlock,
  FeedBanner,
  FeedSection,
  HomeFeedResponse,
} from '@/api/shapes/feeds';
import type { GrammarConceptDetail, GrammarQuizItem, GrammarRoadmap, VideoGrammar } from '@/api/shapes/grammar';
import type { DailySceneReply } from '@/api/shapes/scenes';
import { learners } from '../seed/learners';
import { TestBackend } from '../testing';

const backend = new TestBackend();
let omid: string;

beforeAll(async () => {
  await backend.start();
  omid = await backend.signIn(learners.midway.email);
});
afterAll(() => backend.dispose());

/**
 * Throws on any status but 200, so reading an address is itself a check.
 */
async function read<Body>(path: string, token = omid): Promise<Body> {
  const { status, body } = await backend.ask<Body>('GET', path, undefined, token);
  if (status !== 200) throw new Error(`${path} answers ${status}`);
  return body;
}

/** The titles and files that a learner can reach from anywhere. */
class Reached {
  /**
   * Sets, because a title can be named in several places and is to be asked for once.
   */
  readonly videos = new Set<string>();
  readonly series = new Set<string>();
  readonly files = new Set<string>();

  addSections(sections: FeedSection[] = []): void {
    for (const { kind, id, posterUrl } of sections.flatMap(({ items }) => items)) {
      (kind === 'series' ? this.series : this.videos).add(id);
      this.addFile(posterUrl);
    }
  }

  addTargets(targets: (FeedBanner | DiscoveryBlock | null | undefined)[] = []): void {
    for (const target of targets) {
      this.addFile(target?.image_url);
      const payload = target?.action_payload ?? '';
      // The payload is either a bare id or a JSON object with a video_id: 'abc' gives abc, and
      // '{"video_id":"abc"}' gives abc too. For a series it is taken as it stands.
      const ids = payload.startsWith('{') ? (JSON.parse(payload) as { video_id: string }) : { video_id: payload };
      if (target?.action_type === 'NAVIGATE_VIDEO') this.videos.add(ids.video_id);
      if (target?.action_type === 'NAVIGATE_SERIES') this.series.add(payload);
    }
  }

  addFile(key: string | null | undefined): void {
    if (key) this.files.add(key);
  }
}

test('whatever feeds, search and scenes name answers under its address, and its files are there', async () => {
  const reached = new Reached();
  const home = await read<HomeFeedResponse>('/api/v1/home/feed');
  const academy = await read<AcademyFeedResponse>('/api/v1/academy/feed');
  const found = await read<Data<SearchResults>>('/api/v1/search?limit=100');
  const daily = await read<Data<DailySceneReply>>('/api/v1/me/daily-scene');
  reached.addSections([...home.sections, ...(academy.data?.sections ?? [])]);
  reached.addTargets([home.hero, academy.data?.hero, ...(home.discovery_blocks ?? [])]);
  reached.addTargets(academy.data?.discovery_blocks);
  for (const { id } of found.data?.movies ?? []) reached.videos.add(id);
  for (const { id } of found.data?.series ?? []) reached.series.add(id);
  reached.videos.add(daily.data?.scene?.videoId ?? '');
  reached.videos.add(home.continueWatching?.videoId ?? '');

  // Series come before videos, since their episodes join the set that the next loop goes through.
  for (const id of reached.series) {
    const { data } = await read<Data<MobileSeriesDetails>>(`/api/v1/mobile/series/${id}/details`);
    reached.addFile(data?.series.backdropUrl);
    for (const episode of data?.seasons.flatMap(({ episodes }) => episodes) ?? []) reached.videos.add(episode.id);
  }
  const states = new Set<string>();
  for (const id of reached.videos) {
    const { data } = await read<Data<VideoDetails>>(`/api/v1/videos/${id}/details`);
    const { hlsUrl, backdropUrl, processingStatus, isComingSoon } = data?.video ?? {};
    // Coming soon overrides the processing status, which is then not recorded.
    states.add(isComingSoon ? 'coming soon' : String(processingStatus));
    for (const file of [hlsUrl, backdropUrl, ...(data?.subtitles ?? []).map(({ fileUrl }) => fileUrl)]) {
      reached.addFile(file);
    }
    const grammar = await read<Data<VideoGrammar>>(`/api/v1/videos/${id}/grammar`);
    for (const { concept_key } of grammar.data?.groups ?? []) await read(`/api/v1/grammar/concepts/${concept_key}`);
  }
  // The walk has to meet a video in each of these five states; the order is alphabetical because
  // of the sort.
  expect([...states].sort()).toEqual(['coming soon', 'failed', 'processing', 'queued', 'ready']);

  // HEAD asks whether a file is there without fetching it. Missing keys are gathered, so a failure
  // names them.
  const answers = [...reached.files].map(async (key) => {
    const { ok } = await fetch(`${backend.address}/noka/${key}`, { method: 'HEAD' });
    return ok ? [] : [key];
  });
  expect((await Promise.all(answers)).flat()).toEqual([]);
  // Guards against a walk that finds next to nothing and would pass the check above without
  // testing much.
  expect(reached.files.size).toBeGreaterThan(30);
});

test("the home feed counts the learner's own cards, and tells a guest nothing of them", async () => {
  const { leitner } = await read<HomeFeedResponse>('/api/v1/home/feed');
  const guest = await backend.ask<HomeFeedResponse>('GET', '/api/v1/home/feed');
  expect(guest.body).toMatchObject({ userStatus: 'guest' });
  expect(guest.body).not.toHaveProperty('leitner');
  expect(guest.body).not.toHaveProperty('continueWatching');

  const card = { word: 'brand new', aiBaseTranslation: 'نوِ نو' };
  const { body } = await backend.ask<{ data: { id: string } }>('POST', '/api/v1/me/flashcards', card, omid);
  // A new card is due at once, so the count grows by one.
  expect((await read<HomeFeedResponse>('/api/v1/home/feed')).leitner?.dueCount).toBe((leitner?.dueCount ?? 0) + 1);
  await backend.ask('DELETE', `/api/v1/me/flashcards/${body.data.id}`, undefined, omid);
});

test.each([
  ['q=hat%20SOUP', ['The Hat That Smelled of Soup'], []],
  ['q=سوپ ميداد', ['The Hat That Smelled of Soup'], []],
  ['type=SERIES&format=playlist', [], ['Songs for Grey Days']],
  [
    'types[]=MUSIC_VIDEO&types[]=EDUCATIONAL&level=A2&learningGoal=grammar&sortBy=title&sortOrder=asc',
    ['Blue Shoes, Slow Bus', 'The Biscuit and the Magic Words'],
    [],
  ],
  ['type=MOVIE&isStandaloneMovie=true&genre=Romance', ['Seven Minutes of Snow'], []],
  ['q=postcards', [], []],
])('search: %s', async (query, movies, series) => {
  // The query of the case comes last, behind the language and limit that the cases share.
  const { data } = await read<Data<SearchResults>>(`/api/v1/search?lang=en&limit=30&${query}`);
  const titles = (rows: { title?: unknown }[] | null = []) => rows?.map(({ title }) => (title as { en: string }).en);
  expect([titles(data?.movies), titles(data?.series)]).toEqual([movies, series]);
});

test('explore gives one page after the other', async () => {
  const ids = async (query: string) =>
    (await read<{ data: { id: string }[] }>(`/api/v1/videos/explore?${query}`)).data.map(({ id }) => id);
  // The first ten of one long list serve as the measure: two pages of five must give the same ids
  // in the same order, with no gap and no repeat between them.
  const all = await ids('limit=100&sort_by=newest');
  expect([...(await ids('limit=5&page=1&sort_by=newest')), ...(await ids('limit=5&page=2&sort_by=newest'))]).toEqual(
    all.slice(0, 10),
  );
});

test('a completed scene makes room for the next, until the day has had enough', async () => {
  const next = async () => (await read<Data<DailySceneReply>>('/api/v1/me/daily-scene')).data?.scene;
  const seen: string[] = [];
  // Goes on until no scene is offered, so the number of turns comes from the backend.
  for (let scene = await next(); scene; scene = await next()) {
    expect(scene.endMs).toBeGreaterThan(scene.startMs);
    expect(scene.phraseCount).toBeGreaterThan(0);
    await backend.ask('POST', `/api/v1/me/scenes/${scene.id}/start`, undefined, omid);
    // A scene that was started stays the one on offer until it is completed.
    expect((await next())?.id).toBe(scene.id);
    await backend.ask('POST', `/api/v1/me/scenes/${scene.id}/complete`, undefined, omid);
    seen.push(scene.id);
  }
  // Three different scenes make up a day.
  expect(new Set(seen).size).toBe(3);
  await backend.control('POST', 'clock', { offsetMs: 86_400_000 });
  // What the next day offers must not be one of those already completed.
  expect(seen).not.toContain((await next())?.id);
  await backend.control('POST', 'clock', { offsetMs: 0 });
});

test('every concept of the grammar course answers with its examples, and its questions fit them', async () => {
  const { data } = await read<Data<GrammarRoadmap>>('/api/v1/grammar/roadmap');
  const keys = data?.acts?.flatMap(({ concepts }) => concepts.map(({ concept_key }) => concept_key)) ?? [];
  const exampleCounts = new Set<number>();
  for (const key of keys) {
    const concept = (await read<Data<GrammarConceptDetail>>(`/api/v1/grammar/concepts/${key}`)).data;
    const quiz = await read<{ data: { items: GrammarQuizItem[] } }>(`/api/v1/grammar/concepts/${key}/quiz?limit=20`);
    const sentences = new Map(concept?.examples.map(({ id, example_sentence }) => [id, example_sentence]));
    exampleCounts.add(sentences.size);
    for (const { prompt_en, answer_en, distractors_en, source_example_id } of quiz.data.items) {
      // Filling the blank with the answer must give back the example the question was made from.
      // An id that is unknown or left out finds no sentence and fails, so a concept without
      // examples must have no questions.
      expect(prompt_en.replace('___', answer_en)).toBe(sentences.get(source_example_id ?? ''));
      // A wrong choice equal to the answer would make two choices right.
      expect(distractors_en).not.toContain(answer_en);
    }
  }
  // Concepts with no, one and five examples must occur, so that these cases are covered; other
  // counts are allowed.
  expect([...exampleCounts]).toEqual(expect.arrayContaining([0, 1, 5]));
  expect((await backend.ask('GET', '/api/v1/grammar/concepts/no-such-concept')).status).toBe(404);
});
