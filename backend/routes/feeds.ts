/*
 * Builds the home and academy pages out of the catalogue, with a few rows from the database for
 * the parts that depend on the learner or on the day. Each route puts together a hero, sections
 * and discovery blocks from its own helpers, and both turn titles into items through showItem.
 * Guests may read both pages; on the home page a learner also gets due cards, a title to resume
 * and sections fitted to their level. Nothing here writes to the database.
 */
import type { Database } from 'better-sqlite3';
import type {
  DiscoveryBlock,
  FeedBanner,
  FeedSection,
  FeedSectionItem,
  HomeBanner,
  HomeFeedResponse,
} from '@/api/shapes/feeds';
import {
  isSeries,
  series,
  seriesNamed,
  type Series,
  type Video,
  videoNamed,
  videos,
  videosOf,
} from '../content/catalog';
import { listTitles } from '../content/listing';
import { levelsApart, USUAL_LEVEL } from '../content/levels';
import { type Family, type Learner, route } from '../contract';
import { readVideoProgress, videosInProgress } from '../learning/videoProgress';
import { watchersToday } from '../learning/watchers';
import { phraseCounts } from './titles';

/**
 * The rails cut with this hold at most ten titles. Those without a slice, such as new episodes and
 * lessons, grow with the catalogue.
 */
const RAIL_LENGTH = 10;

export const feeds: Family = {
  routes: [
    route({
      method: 'GET',
      path: '/api/v1/home/feed',
      access: 'guest',
      // For a guest, learner is null and spreading it adds nothing, so the keys leitner and
      // continueWatching are absent rather than null. An empty list of begun videos gives every
      // guest the first hero.
      handler: ({ learner, db, now }): HomeFeedResponse => ({
        userStatus: learner ? 'authenticated' : 'guest',
        hero: homeHero(learner ? begunVideos(db, learner.id) : []),
        sections: homeSections(db, learner, now),
        discovery_blocks: homeBlocks(),
        ...(learner && { leitner: dueCards(db, learner.id, now), continueWatching: titleToResume(db, learner.id) }),
      }),
    }),

    route({
      method: 'GET',
      path: '/api/v1/academy/feed',
      access: 'guest',
      handler: () => ({
        success: true,
        data: { hero: academyHero(), sections: academySections(), discovery_blocks: academyBlocks() },
      }),
    }),
  ],
};

function dueCards(db: Database, userId: string, now: Date) {
  // A card without a review date counts as due at once. The dates are compared as text, which
  // works as long as they are stored in the form that toISOString gives.
  const dueCount = db
    .prepare('select count(*) from flashcard where user_id = ? and (next_review_at is null or next_review_at <= ?)')
    .pluck()
    .get(userId, now.toISOString()) as number;
  return { hasDue: dueCount > 0, dueCount };
}

function titleToResume(db: Database, userId: string): HomeFeedResponse['continueWatching'] {
  // Only the first entry is used, so the order that videosInProgress returns decides which title
  // is offered. With no entry the answer is null, and the key stays in the response.
  const [latest] = videosInProgress(db, userId);
  if (!latest) return null;
  const { video, percent, duration, lastSecond } = latest;
  return {
    videoId: video.id,
    title: video.title,
    backdropUrl: video.backdropUrl,
    posterUrl: video.posterUrl,
    progressPercent: percent,
    durationSeconds: duration,
    lastWatchedSecond: lastSecond,
  };
}

/**
 * The order is the order of preference, since homeHero takes the first one that fits. Each name is
 * looked up with videoNamed, so a film renamed in the catalogue must be renamed here too.
 */
const HEROES = [
  { name: 'a-cake-for-number-nine', badge: { en: 'New film', fa: 'فیلم تازه' } },
  { name: 'the-crooked-spoon-s1e1', badge: { en: 'New series', fa: 'سریال تازه' } },
  { name: 'the-biscuit-and-the-magic-words', badge: { en: 'One minute', fa: 'یک‌دقیقه‌ای' } },
];

/** Something that the learner has not begun yet. */
function homeHero(begun: string[]): HomeBanner {
  // Progress is kept by video id, so each name is turned into an id before the comparison. If the
  // first film is begun and the second is not, the second is shown; once all are begun, the first
  // comes back.
  const fresh = HEROES.find(({ name }) => !begun.includes(videoNamed(name).id)) ?? HEROES[0]!;
  const film = videoNamed(fresh.name);
  return {
    image_url: film.backdropUrl,
    badge: fresh.badge,
    title: film.title,
    description: film.description,
    action_type: 'NAVIGATE_VIDEO',
    action_payload: JSON.stringify({ video_id: film.id }),
    video_id: film.id,
  };
}

const begunVideos = (db: Database, userId: string) => readVideoProgress(db, userId).map(({ videoId }) => videoId);

function homeSections(db: Database, learner: Learner | null, now: Date): FeedSection[] {
  // Gives a function from a title to its number of watchers, which the item builder and the sort
  // by popularity below both call.
  const today = watchersToday(db, now);
  // A title that nobody watched today gets no viewCount at all, instead of a zero.
  const item = (title: Video | Series): FeedSectionItem => ({
    ...showItem(title),
    genres: title.genres,
    releaseYear: title.releaseYear,
    ...(today(title) > 0 && { viewCount: today(title) }),
  });
  // The most watched come first. Titles with equal counts, as when nobody has watched yet, stay in
  // the order of listTitles.
  const popular = listTitles().sort((a, b) => today(b) - today(a));
  // Guests, and learners without a level, get recommendations for the usual level.
  const level = learner?.cefrLevel ?? USUAL_LEVEL;

  // The section "pop" takes nine popular titles and ends with one fixed film, so it has at most
  // ten. In "rec" the titles nearest to the learner's level lead, on either side of it. New
  // episodes are the catalogue's list backwards, without episodes that have no season; the filter
  // has already made a copy, so reverse leaves the shared videos array alone.
  return [
    // The app has titles of its own for the sections "pop", "gs" and "rec".
    {
      id: 'pop',
      type: 'CURATED',
      title: '',
      items: [...popular.slice(0, RAIL_LENGTH - 1), videoNamed('postcards-to-the-third-floor')].map(item),
    },
    {
      id: 'gs',
      type: 'CURATED',
      subtitle: { en: 'Short, slow and funny', fa: 'کوتاه، آرام و خنده‌دار' },
      items: ['the-biscuit-and-the-magic-words', 'the-crooked-spoon-s1e1', 'blue-shoes-slow-bus'].map((name) =>
        item(videoNamed(name)),
      ),
    },
    {
      id: 'rec',
      type: 'CURATED',
      items: listTitles()
        .sort((a, b) => levelsApart(a.level, level) - levelsApart(b.level, level))
        .slice(0, RAIL_LENGTH)
        .map(item),
    },
    {
      id: 'new-episodes',
      type: 'CURATED',
      title: { en: 'New episodes', fa: 'قسمت‌های تازه' },
      items: videos
        .filter(({ contentType, seasonNumber }) => contentType === 'EPISODE' && seasonNumber !== null)
        .reverse()
        .map(item),
    },
    {
      id: 'comedies',
      type: 'DYNAMIC',
      title: { en: 'Comedies', fa: 'کمدی‌ها' },
      seeAllPayload: {
        targetRoute: 'EXPLORE_PAGE',
        filters: { genres: ['Comedy'], level: 'All', sortBy: 'newest', sortOrder: 'desc' },
      },
      items: listTitles({ genre: 'Comedy' })
        .sort((a, b) => b.releaseYear - a.releaseYear)
        .slice(0, RAIL_LENGTH)
        .map(item),
    },
  ];
}

function homeBlocks(): DiscoveryBlock[] {
  // The payload has a different form for each action_type: a series id from seriesBlock, a screen
  // path, or a path with a query. Change the two together.
  return [
    seriesBlock('the-crooked-spoon', 'A cafe where nobody wants to go home', 'کافه‌ای که کسی دلش نمی‌آید ترکش کند'),
    seriesBlock('songs-for-grey-days', 'Learn by singing along', 'با آواز یاد بگیر'),
    {
      id: 'academy',
      image_url: videoNamed('the-biscuit-and-the-magic-words').backdropUrl,
      title_en: 'Academy',
      title_fa: 'آکادمی',
      description_en: 'Lessons of a minute or two',
      description_fa: 'درس‌های یکی‌دودقیقه‌ای',
      action_type: 'NAVIGATE_SCREEN',
      action_payload: '/academy',
    },
    {
      id: 'grammar',
      image_url: videoNamed('small-talk-in-the-lift').backdropUrl,
      title_en: 'Grammar from films',
      title_fa: 'گرامر از دل فیلم‌ها',
      action_type: 'NAVIGATE_INTERNAL',
      action_payload: '/grammar-roadmap',
    },
    {
      id: 'easy',
      image_url: videoNamed('count-the-windows').backdropUrl,
      title_en: 'For a first film',
      title_fa: 'برای اولین فیلم',
      description_en: 'Easy words, clear voices',
      description_fa: 'کلمه‌های ساده و صداهای واضح',
      action_type: 'NAVIGATE_INTERNAL',
      action_payload: '/explore?level=A2',
    },
  ];
}

function academyHero(): FeedBanner {
  // The payload here is the bare video id, whereas homeHero wraps the id in JSON. The two banners
  // have different types, so their payloads cannot be swapped.
  const lesson = videoNamed('the-biscuit-and-the-magic-words');
  return {
    image_url: lesson.backdropUrl,
    badge: { en: 'Lesson', fa: 'درس' },
    title: lesson.title,
    description: lesson.description,
    action_type: 'NAVIGATE_VIDEO',
    action_payload: lesson.id,
  };
}

function academySections(): FeedSection[] {
  // These items carry a length, a level and an accent, which the home items lack. A duration of 0
  // becomes null, so that no title is shown as lasting no time.
  const item = (title: Video | Series): FeedSectionItem => ({
    ...showItem(title),
    durationSeconds: title.durationSeconds || null,
    level: title.level,
    accent: 'British',
  });
  // The section "spoken" puts the series itself before its episodes, so at most nine episodes fit
  // into the ten places. Courses are all the series whose format is not tv_show.
  return [
    {
      id: 'lessons',
      type: 'DYNAMIC',
      title: { en: 'Short lessons', fa: 'درس‌های کوتاه' },
      seeAllPayload: { targetRoute: 'EXPLORE_PAGE', filters: { contentTypes: ['TUTORIAL'] } },
      items: listTitles({ types: ['EDUCATIONAL'] }).map(item),
    },
    {
      id: 'songs',
      type: 'DYNAMIC',
      title: { en: 'Sing along', fa: 'همخوانی' },
      subtitle: { en: 'Simple words, good rhymes', fa: 'کلمه‌های ساده و قافیه‌های خوب' },
      seeAllPayload: { targetRoute: 'EXPLORE_PAGE', filters: { contentTypes: ['MUSIC_VIDEO'], sortBy: 'newest' } },
      items: listTitles({ types: ['MUSIC_VIDEO'] }).map(item),
    },
    {
      id: 'spoken',
      type: 'CURATED',
      title: { en: 'English of every day', fa: 'انگلیسیِ هرروزه' },
      items: [seriesNamed('the-crooked-spoon'), ...videosOf(seriesNamed('the-crooked-spoon'))]
        .slice(0, RAIL_LENGTH)
        .map(item),
    },
    {
      id: 'courses',
      type: 'CURATED',
      title: { en: 'Courses and playlists', fa: 'دوره‌ها و فهرست‌های پخش' },
      items: series.filter(({ format }) => format !== 'tv_show').map(item),
    },
  ];
}

function academyBlocks(): DiscoveryBlock[] {
  return [
    seriesBlock('everyday-manners', 'How to ask without sounding rude', 'چطور بخواهیم و بی‌ادب به نظر نرسیم'),
    {
      id: 'first-film',
      image_url: videoNamed('a-cake-for-number-nine').backdropUrl,
      title_en: 'Ready for a whole film?',
      title_fa: 'برای یک فیلم کامل آماده‌ای؟',
      action_type: 'NAVIGATE_VIDEO',
      action_payload: videoNamed('a-cake-for-number-nine').id,
    },
  ];
}

function seriesBlock(name: string, description_en: string, description_fa: string): DiscoveryBlock {
  // The block's own id is the catalogue name, while the payload carries the id of the series,
  // which is what the action needs.
  const { id, backdropUrl, title } = seriesNamed(name);
  return {
    id: name,
    image_url: backdropUrl,
    title_en: title.en,
    title_fa: title.fa,
    description_en,
    description_fa,
    action_type: 'NAVIGATE_SERIES',
    action_payload: id,
  };
}

function showItem(title: Video | Series): FeedSectionItem {
  const { id, posterUrl, status } = title;
  const base = { id, title: title.title, posterUrl, status };
  // Series must be sorted out first: the check narrows the type to Video, and only then can
  // contentType be read and phraseCounts be called.
  if (isSeries(title)) return { ...base, kind: 'series' };
  if (title.contentType === 'EPISODE') return { ...base, kind: 'episode', ...phraseCounts(title) };
  // An episode gets all that phraseCounts returns, but every other video becomes a movie with the
  // idiom count alone. Lessons and songs therefore also have the kind "movie".
  return { ...base, kind: 'movie', idiom_count: phraseCounts(title).idiom_count };
}
