import { MEDIA_HOST } from '@/core/buildSettings';
import { escapeForRegExp } from '@/core/text/escapeForRegExp';

/** What tells whether a video can be streamed: a video of the catalogue, or the stream of an episode. */
interface VideoStream {
  hlsUrl?: string | null;
  processingStatus?: string | null;
  isComingSoon?: boolean | null;
}

/** Whether the player can open the video now. Ask before opening any stream. */
export function isVideoStreamPlayableForStreaming(video: VideoStream | null | undefined): boolean {
  if (!video || video.isComingSoon) return false;
  const address = video.hlsUrl?.trim() ?? '';
  return video.processingStatus === 'ready' && address !== '' && !UPLOAD_PLACEHOLDER.test(address);
}

/** The bare upload folder: the address that a video has while its file is still on its way. */
const UPLOAD_PLACEHOLDER = new RegExp(`^https?://${escapeForRegExp(MEDIA_HOST)}/upload/?([?#].*)?$`, 'i');
