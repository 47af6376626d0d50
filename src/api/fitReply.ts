import type { Endpoint, ReplyOf } from './operations';

// Where one record of a reply lacks a field or has something else in it, the rest is still good. What screens rely on is
// seen to here, once, so that they can trust it: lists are lists, texts are texts, and a record without its id is gone.

type AnyShape = 'id' | 'text' | readonly [AnyShape] | { readonly [field: string]: AnyShape };

/** What is not named passes as it came. */
type ShapeOf<Value> = Value extends string | number
  ? 'id' | 'text'
  : Value extends readonly (infer Element)[]
    ? readonly [ShapeOf<NonNullable<Element>>]
    : { readonly [Field in keyof Value]?: ShapeOf<NonNullable<Value[Field]>> };

const feedItem = { id: 'id', kind: 'text', genres: ['text'], level: 'text', accent: 'text' } as const;
const feed = {
  hero: {},
  sections: [{ id: 'id', items: [feedItem] }],
  discovery_blocks: [{ id: 'id' }],
} as const;
const title = { id: 'id', genres: ['text'] } as const;
const scene = { data: { scene: { id: 'id', videoId: 'id', level: 'text' } } } as const;
const challenge = { id: 'id', level: 'text', category: 'text' } as const;
const lesson = {
  title: 'text',
  titleFa: 'text',
  examples: [{ en: 'text', fa: 'text' }],
  mistakes: [{}],
  exercises: [{ promptEn: 'text', options: ['text'] }],
} as const;
const day = { items: [{ id: 'id', lesson }] } as const;

const shapes = {
  'GET /api/v1/home/feed': feed,
  'GET /api/v1/academy/feed': { data: feed },
  'GET /api/v1/feed/library': { continue_watching: [{ id: 'id' }], my_watchlist: [{ id: 'id', level: 'text' }] },
  'GET /api/v1/watchlist': { data: [{ mediaId: 'id' }] },
  'GET /api/v1/search': { data: { movies: [title], series: [title] } },
  'GET /api/v1/videos/explore': { data: [title] },
  'GET /api/v1/videos/{id}/details': { data: { video: { genres: ['text'] }, subtitles: [{ id: 'id' }] } },
  'GET /api/v1/mobile/series/{id}/details': {
    data: { series: { genres: ['text'] }, seasons: [{ episodes: [{ id: 'id' }] }] },
  },
  'GET /api/v1/me/daily-scene': scene,
  'GET /api/v1/me/scenes/{id}': scene,
  'GET /api/v1/me/notifications': { data: [{ id: 'id', title: 'text', body: 'text' }] },
  'GET /api/v1/grammar/roadmap': {
    data: { acts: [{ concepts: [{ concept_key: 'id', title: 'text', title_fa: 'text', cefr_level: 'text' }] }] },
  },
  'GET /api/v1/grammar/concepts/{conceptKey}': { data: { examples: [{ id: 'id' }] } },
  'GET /api/v1/videos/{videoId}/grammar': { data: { groups: [{ title: 'text', title_fa: 'text', points: [{}] }] } },
  'GET /api/v1/paths/home': { data: { activeChallenge: challenge, todayDay: day } },
  'GET /api/v1/paths/catalog': { data: [{ pathKey: 'id', level: 'text', category: 'text', tracks: [{}] }] },
  'GET /api/v1/challenges': { data: [challenge] },
  'GET /api/v1/challenges/{id}': { data: { challenge, tracks: [{}] } },
  'GET /api/v1/challenges/{id}/days': { data: { days: [day] } },
  'GET /api/v1/challenges/{id}/days/{dayIndex}': { data: { day } },
  'GET /api/v1/challenges/{id}/roadmap': { data: { challenge, nodes: [{ id: 'id' }] } },
} as const satisfies { [Name in Endpoint]?: ShapeOf<ReplyOf<Name>> };

const reads = Object.entries<AnyShape>(shapes).map(([endpoint, shape]) => ({
  path: new RegExp(`^${endpoint.replace('GET ', '').replace(/\{\w+\}/g, '[^/]+')}$`),
  shape,
}));

/** The reply to a read of a path, with what screens rely on. */
export function fitReply<Reply>(path: unknown, reply: Reply): Reply {
  const read = reads.find((candidate) => candidate.path.test(String(path)));
  return read && isRecord(reply) ? (fit(reply, read.shape) as Reply) : reply;
}

function fit(value: unknown, shape: AnyShape): unknown {
  if (typeof shape === 'string') {
    if (typeof value === 'number') return shape === 'id' ? value : String(value);
    return typeof value === 'string' ? value : '';
  }
  if (isList(shape)) {
    return Array.isArray(value) ? value.map((element) => fit(element, shape[0])).filter(isUsable) : [];
  }
  if (!isRecord(value)) return value === undefined ? undefined : null;
  const fitted: Record<string, unknown> = { ...value };
  for (const [field, fieldShape] of Object.entries(shape)) {
    // A reply that holds nothing has not said that there is nothing.
    if (field === 'data' && value.data === undefined) continue;
    fitted[field] = fit(value[field], fieldShape);
    if (fieldShape === 'id' && fitted[field] === '') return null;
  }
  return fitted;
}

const isList = (shape: AnyShape): shape is readonly [AnyShape] => Array.isArray(shape);
const isUsable = (element: unknown) => element !== null && element !== undefined && element !== '';
const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
