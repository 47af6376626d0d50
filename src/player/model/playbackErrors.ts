import { errorText } from '@/core/errorText';

/** How the network layers of phones say that the device itself is cut off. */
const OFFLINE_SIGNS = [
  'unknownhostexception',
  'unable to resolve host',
  'no address associated with hostname',
  'sockettimeoutexception',
  'econnreset',
  'software caused connection abort',
  'network is unreachable',
  'java.net.connectexception',
  'the internet connection appears to be offline',
  'a server with the specified hostname could not be found',
  'nsurlerrordomain error -1009',
  'nsurlerrordomain error -1005',
];

export function isDeviceNetworkPlaybackError(error: unknown): boolean {
  const message = errorText(error).toLowerCase();
  return OFFLINE_SIGNS.some((sign) => message.includes(sign));
}

/** The device could not decode picture or sound; a fresh start of the stream often helps. */
export const isDecoderPlaybackError = (error: unknown): boolean =>
  /MediaCodec(Video|Audio)Renderer error|Decoder failed/i.test(errorText(error));

/** The server has no such stream. */
export const isMissingPlaybackSource = (error: unknown): boolean => /\bresponse code:\s*404\b/i.test(errorText(error));
