import { getApiV1VideosIdDetails } from '@/api/catalog';
import { logger } from '@/core/logger';
import { toObjectStorageUrl } from '@/core/objectStorage';
import { pickLocalized } from '@/core/text/localizedText';
import type { Db } from '@/platform/databaseTypes';
import { isVideoStreamPlayableForStreaming } from '@/player/model/playability';
import { loadSubtitleCuesForVideo } from '@/subtitles/data/loadSubtitles';
import type { SubtitleCue } from '@/subtitles/model/cue';
import { cardSceneSeconds } from '../model/cardSceneSeconds';
import type { LeitnerWordRow } from '../model/leitnerWord';
import { onboardingClipFilmRange, onboardingClipFilmSeconds } from '../model/onboardingClip';
import type { SceneClip } from '../model/sceneClip';
import { pickSceneCue } from '../model/sceneCue';
import { readSceneLine, storeSceneLine } from './sceneLines';

const SCOPE = 'scene-clip';
const SCENE_LEAD_IN_SECONDS = 2;
const SCENE_TAIL_SECONDS = 1;
/** A longer clip was cut with care, and plays as it is. */
const LONGEST_BARE_LINE_SECONDS = 15;
const WINDOW_SECONDS = 4;
const LONGEST_WAIT_MS = 60_000;

interface Resolution {
  clip: SceneClip | null;
  /** False when a request failed on the way: the next try may find more. */
  isFinal: boolean;
}

const clips = new Map<string, Promise<SceneClip | null>>();

/** The film clip of a card, null when it has none. Never fails; an answer is kept while the app runs. */
export function resolveSceneClip(db: Db, card: LeitnerWordRow): Promise<SceneClip | null> {
  const key = [card.id, card.hls_url, card.video_id, card.video_timestamp].map((part) => part ?? '').join('|');
  const known = clips.get(key);
  if (known) return known;
  const resolving = resolveSceneClipUncached(db, card).then(
    ({ clip, isFinal }) => {
      if (!isFinal) clips.delete(key);
      return clip;
    },
    (error: unknown) => {
      logger.warn(SCOPE, 'scene clip resolve failed', error);
      clips.delete(key);
      return null;
    },
  );
  clips.set(key, resolving);
  return resolving;
}

async function resolveSceneClipUncached(db: Db, card: LeitnerWordRow): Promise<Resolution> {
  if (card.local_media_key) return { clip: null, isFinal: true };
  const videoId = card.video_id?.trim() ?? '';
  const ownStream = toObjectStorageUrl(card.hls_url)?.trim() ?? '';
  const [start, end] = [cardSceneSeconds(card.start_time), cardSceneSeconds(card.end_time)];
  const saved = onboardingClipFilmRange(videoId, start, end);
  const savedAt = cardSceneSeconds(card.video_timestamp) ?? start;
  const anchor = onboardingClipFilmSeconds(videoId, savedAt);
  const line = card.context_sentence?.trim() || null;
  const base = { cardId: card.id, title: null, lineText: line, lineTextFa: null };

  if (!videoId && ownStream && saved) {
    const isLine = saved.end - saved.start <= LONGEST_BARE_LINE_SECONDS;
    const range = isLine ? withMargins(saved) : asClip(saved);
    return { clip: { ...base, ...range, hlsUrl: ownStream, source: 'saved' }, isFinal: true };
  }

  const stored = await readSceneLine(db, card.id);
  const needsInfo = videoId !== '' && !(stored && ownStream);
  const info = needsInfo ? await loadVideoInfo(videoId) : null;
  const isInformed = !needsInfo || info !== null;
  const hlsUrl = ownStream || info?.hlsUrl;
  if (!hlsUrl) return { clip: null, isFinal: isInformed };
  const video = { ...base, hlsUrl, title: info?.title ?? null };

  const storedRange = stored && onboardingClipFilmRange(videoId, stored.startMs / 1000, stored.endMs / 1000);
  if (storedRange) {
    const texts = { lineText: stored.text ?? line, lineTextFa: stored.textFa ?? null };
    return { clip: { ...video, ...withMargins(storedRange), ...texts, source: 'line' }, isFinal: isInformed };
  }

  let isFinal = isInformed;
  if (info?.track) {
    try {
      const cues = await loadLines(db, videoId, info.track);
      // The film has a beginning of its own: a line that is said there was not saved from the stored clip.
      const ownCue = pickSceneCue(cues, savedAt, line, card.word);
      const cue = ownCue && plain(ownCue.text) === line ? ownCue : pickSceneCue(cues, anchor, line, card.word);
      if (cue) {
        void storeSceneLine(db, card.id, cue);
        const texts = { lineText: plain(cue.text) || line, lineTextFa: cue.textFa?.trim() || null };
        const range = withMargins({ start: cue.startMs / 1000, end: cue.endMs / 1000 });
        return { clip: { ...video, ...range, ...texts, source: 'line' }, isFinal };
      }
    } catch (error) {
      logger.warn(SCOPE, 'subtitle lookup for the scene failed', error);
      isFinal = false;
    }
  }

  if (saved) return { clip: { ...video, ...asClip(saved), source: 'saved' }, isFinal };
  if (anchor === null) return { clip: null, isFinal };
  const range = { clipStart: Math.max(0, anchor - WINDOW_SECONDS), clipEnd: anchor + WINDOW_SECONDS };
  return { clip: { ...video, ...range, source: 'window' }, isFinal };
}

const asClip = ({ start, end }: { start: number; end: number }) => ({ clipStart: start, clipEnd: end });

/** Room to hear the line begin and end. */
const withMargins = ({ start, end }: { start: number; end: number }) =>
  asClip({ start: Math.max(0, start - SCENE_LEAD_IN_SECONDS), end: end + SCENE_TAIL_SECONDS });

const plain = (text: string) =>
  text
    .replace(/<[^>]*>/g, ' ')
    .replace(/\s+/g, ' ')
    .trim();

interface VideoInfo {
  hlsUrl: string | null;
  title: string | null;
  track: VideoTrack | null;
}

interface VideoTrack {
  id: string;
  fileUrl: string;
}

const videos = new Map<string, Promise<VideoInfo | null>>();

/** One request for each video, whoever asks; one that failed is sent again the next time. */
function loadVideoInfo(videoId: string): Promise<VideoInfo | null> {
  const known = videos.get(videoId);
  if (known) return known;
  const loading = fetchVideoInfo(videoId).catch((error: unknown) => {
    logger.warn(SCOPE, 'video details for the scene failed', error);
    videos.delete(videoId);
    return null;
  });
  videos.set(videoId, loading);
  return loading;
}

async function fetchVideoInfo(videoId: string): Promise<VideoInfo> {
  const { data } = await getApiV1VideosIdDetails(videoId);
  const video = data.video;
  const tracks = data.subtitles ?? [];
  const track = tracks.find(({ language }) => language === 'en') ?? tracks[0];
  const fileUrl = toObjectStorageUrl(track?.fileUrl)?.trim();
  return {
    hlsUrl: isVideoStreamPlayableForStreaming(video) ? (toObjectStorageUrl(video?.hlsUrl)?.trim() ?? null) : null,
    title: pickLocalized(video?.title, 'en') || null,
    track: track && fileUrl ? { id: track.id, fileUrl } : null,
  };
}

/** By film, while a card waits for them: a long film has thousands. */
const awaitedLines = new Map<string, Promise<SubtitleCue[]>>();
const filmsAskedFor = new Set<string>();

/** Cards of one film that are looked up side by side share its lines, and those that follow have them from the device. */
function loadLines(db: Db, videoId: string, { id, fileUrl }: VideoTrack): Promise<SubtitleCue[]> {
  const awaited = awaitedLines.get(videoId);
  if (awaited) return awaited;
  const renews = !filmsAskedFor.has(videoId);
  filmsAskedFor.add(videoId);
  // A phone lets a request hang for ever, and all later cards of the film would wait for it.
  const signal = AbortSignal.timeout(LONGEST_WAIT_MS);
  const loading = loadSubtitleCuesForVideo({ db, videoId, subtitleTrackKey: id, fileUrl, renews, signal }).finally(() =>
    awaitedLines.delete(videoId),
  );
  awaitedLines.set(videoId, loading);
  return loading;
}
