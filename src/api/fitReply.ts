import { HttpError } from '@/core/http/httpError';
import type { Endpoint, ReplyOf } from './operations';

// Where one record of a reply lacks a field or has something else in it, the rest is still good. What screens rely on is
// seen to here, once, so that they can trust it: lists are lists, texts are texts, and a record without its id is gone.

/** With a "?", nothing takes the place of what is missing or something else. */
type Word = 'id' | 'index' | 'text' | 'text?' | 'number' | 'number?';
type AnyShape = Word | readonly [AnyShape] | { readonly [field: string]: AnyShape };

/**
 * What is not named passes as it came. A record whose name ends in "!" is always there: where it is missing, an empty one
 * takes its place, and when that is of no use, neither is what it belongs to.
 */
type ShapeOf<Value> = Value extends string | number
  ? Word
  : Value extends readonly (infer Element)[]
    ? readonly [ShapeOf<NonNullable<Element>>]
    : { readonly [Field in keyof Value & string as Field | `${Field}!`]?: ShapeOf<NonNullable<Value[Field]>> };

const feedItem = { id: 'id', kind: 'text', genres: ['text'], level: 'text', accent: 'text' } as const;
const feed = {
  hero: {},
  sections: [{ id: 'id', items: [feedItem] }],
  discovery_blocks: [{ id: 'id' }],
} as const;
const counts = {
  target_vocab_count: 'number?',
  phrasal_verb_count: 'number?',
  idiom_count: 'number?',
  collocation_count: 'number?',
} as const;
const title = { id: 'id', genres: ['text'], level: 'text?', ...counts } as const;
const scene = { data: { scene: { id: 'id', videoId: 'id', level: 'text' } } } as const;
const challenge = { id: 'id', level: 'text', category: 'text' } as const;
const lesson = {
  title: 'text',
  titleFa: 'text',
  examples: [{ en: 'text', fa: 'text' }],
  mistakes: [{}],
  exercises: [{ promptEn: 'text', options: ['text'] }],
} as const;
const day = { dayIndex: 'index', items: [{ id: 'id', lesson }] } as const;

const mission = {
  attemptId: 'id',
  'clip!': { startMs: 'index', endMs: 'index' },
  preQuestions: [{ id: 'id', prompt: 'text', options: [{ id: 'id', text: 'text' }] }],
  sceneIntroFa: 'text?',
} as const;

const shapes = {
  'GET /api/v1/home/feed': feed,
  'GET /api/v1/academy/feed': { data: feed },
  'GET /api/v1/feed/library': {
    continue_watching: [{ id: 'id' }],
    my_watchlist: [{ id: 'id', level: 'text' }],
    'user_stats!': { current_streak_days: 'number', daily_goal_minutes: 'number', daily_study_time_minutes: 'number' },
  },
  'GET /api/v1/watchlist': { data: [{ mediaId: 'id' }] },
  'GET /api/v1/search': { data: { movies: [title], series: [title] } },
  'GET /api/v1/videos/explore': { data: [title] },
  'GET /api/v1/videos/{id}/details': {
    data: { video: { genres: ['text'], level: 'text?', ageRating: 'text?' }, subtitles: [{ id: 'id' }] },
  },
  'GET /api/v1/mobile/series/{id}/details': {
    data: { 'series!': { id: 'id', genres: ['text'], ageRating: 'text?' }, seasons: [{ episodes: [{ id: 'id' }] }] },
  },
  'GET /api/v1/me/daily-scene': scene,
  'GET /api/v1/me/scenes/{id}': scene,
  'GET /api/v1/me/notifications': { data: [{ id: 'id', title: 'text', body: 'text' }] },
  'GET /api/v1/grammar/roadmap': {
    data: { acts: [{ concepts: [{ concept_key: 'id', title: 'text', title_fa: 'text', cefr_level: 'text' }] }] },
  },
  'GET /api/v1/grammar/concepts/{conceptKey}': {
    data: {
      title: 'text',
      title_fa: 'text',
      description_fa: 'text?',
      description_en: 'text?',
      structure_en: 'text?',
      example_en: 'text?',
      curated_examples: [{ en: 'text', fa: 'text' }],
      common_mistakes: [{ id: 'id', mistake_fa: 'text', wrong_en: 'text', correct_en: 'text' }],
      examples: [{ id: 'id', example_sentence: 'text', highlight_en: 'text?', note_fa: 'text?' }],
    },
  },
  'GET /api/v1/grammar/concepts/{conceptKey}/quiz': {
    data: {
      items: [{ id: 'id', prompt_en: 'text', answer_en: 'text', distractors_en: ['text'], explanation_fa: 'text' }],
    },
  },
  'GET /api/v1/videos/{videoId}/grammar': { data: { groups: [{ title: 'text', title_fa: 'text', points: [{}] }] } },
  'GET /api/v1/paths/home': {
    data: { 'streak!': { currentCount: 'number', longestCount: 'number' }, activeChallenge: challenge, todayDay: day },
  },
  'GET /api/v1/paths/catalog': { data: [{ pathKey: 'id', level: 'text', category: 'text', tracks: [{}] }] },
  'GET /api/v1/challenges': { data: [challenge] },
  'GET /api/v1/challenges/{id}': { data: { 'challenge!': challenge, tracks: [{}] } },
  'GET /api/v1/me/xp': { data: { items: [{ id: 'id', reason: 'text', createdAt: 'text' }] } },
  'GET /api/v1/challenges/{id}/days': { data: { days: [day] } },
  'GET /api/v1/challenges/{id}/days/{dayIndex}': { data: { 'day!': day } },
  'POST /api/v1/nodes/{id}/attempts': { data: mission },
  'GET /api/v1/challenges/{id}/roadmap': { data: { 'challenge!': challenge, nodes: [{ id: 'id' }] } },
} as const satisfies { [Name in Endpoint]?: ShapeOf<ReplyOf<Name>> };

const reads = Object.entries<AnyShape>(shapes).map(([endpoint, shape]) => ({
  path: new RegExp(`^${endpoint.replace(/^\w+ /, '').replace(/\{\w+\}/g, '[^/]+')}$`),
  shape,
}));

/**
 * The reply to a read of a path, with what screens rely on. Fails where it holds nothing, as a gateway may answer: that
 * does not say that there is nothing.
 */
export function fitReply<Reply>(path: unknown, reply: Reply): Reply {
  const read = reads.find((candidate) => candidate.path.test(String(path)));
  const fitted = read && isRecord(reply) ? fit(reply, read.shape) : reply;
  const isInEnvelope = read && isRecord(read.shape) && 'data' in read.shape;
  if (isEmpty(reply) || (isInEnvelope && isEmpty(Object(fitted).data))) {
    throw new HttpError('The answer holds nothing', 'ERR_NETWORK');
  }
  return fitted as Reply;
}

function fit(value: unknown, shape: AnyShape): unknown {
  if (typeof shape === 'string') return fitWord(value, shape);
  if (isList(shape)) {
    return Array.isArray(value) ? value.map((element) => fit(element, shape[0])).filter(isUsable) : [];
  }
  if (!isRecord(value)) return value === undefined ? undefined : null;
  const fitted: Record<string, unknown> = { ...value };
  for (const [name, partShape] of Object.entries(shape)) {
    const field = name.replace('!', '');
    // A reply that holds nothing has not said that there is nothing.
    if (field === 'data' && value.data === undefined) continue;
    const isNeeded = partShape === 'id' || partShape === 'index' || name !== field;
    const part = value[field];
    fitted[field] = fit(name !== field && !isRecord(part) ? {} : part, partShape);
    if (isNeeded && !isUsable(fitted[field])) return null;
  }
  return fitted;
}

function fitWord(value: unknown, word: Word): unknown {
  const isOptional = word.endsWith('?');
  if (word === 'index') return Number.isFinite(value) ? value : null;
  if (word.startsWith('number')) return Number.isFinite(value) ? value : isOptional ? null : 0;
  if (typeof value === 'string') return value;
  if (typeof value === 'number') return String(value);
  return isOptional ? null : '';
}

const isList = (shape: AnyShape): shape is readonly [AnyShape] => Array.isArray(shape);
const isEmpty = (value: unknown) => !isUsable(value) || (isRecord(value) && Object.keys(value).length === 0);
const isUsable = (element: unknown) => element !== null && element !== undefined && element !== '';
/** Raw bytes are none. */
const isRecord = (value: unknown): value is Record<string, unknown> =>
  Object.prototype.toString.call(value) === '[object Object]';
