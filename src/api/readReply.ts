import { HttpError } from '@/core/http/httpError';
import { logger } from '@/core/logger';
import type { Endpoint, ReplyOf } from './operations';
import { replyShapes } from './replyShapes';
import { fitReply, NOTHING } from './shape';

/**
 * The one door for what the backend says: behind it a reply is what its type promises. One bad record costs that record
 * only; a reply without what the app reads of it is none, and the request has failed.
 * Also what an earlier version of the app has stored of a reply comes in here.
 */
export function readReply<Name extends Endpoint>(endpoint: Name, reply: unknown): ReplyOf<Name> {
  const shape = replyShapes[endpoint];
  if (!shape) return reply as ReplyOf<Name>;
  const { fitted, hasLoss } = fitReply(shape, reply);
  if (hasLoss) tellOnce(endpoint);
  if (fitted !== NOTHING) return fitted as ReplyOf<Name>;
  // It has no words of its own, since a screen may show the learner those of a failure.
  throw new HttpError('', 'ERR_INCOMPLETE');
}

const told = new Set<Endpoint>();

/** Where the backend has given a field another name, nobody would notice otherwise. What is in the reply is private. */
function tellOnce(endpoint: Endpoint): void {
  if (told.has(endpoint)) return;
  told.add(endpoint);
  const loss = new Error(`The reply to ${endpoint} lacks what the app reads of it`);
  logger.error('api', loss.message, loss);
}
