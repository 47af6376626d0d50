import { JSON_BODY, path } from '@/api/bindings';
import type { Data } from '@/api/operations';
import type {
  AttemptCompleteRequest,
  AttemptHintRequest,
  AttemptPreRequest,
  AttemptSyncResult,
  MissionAttempt,
  MissionCompletion,
  MissionHint,
  MissionPreResult,
  NodeAttemptRequest,
  PathAttemptQueueItem,
} from '@/api/shapes/missions';
import { customInstance } from '@/core/http/customInstance';

// The requests of one try at a mission. Each names the try, so that one that is sent again does nothing twice.

export const createNodeAttempt = (nodeId: string, body: NodeAttemptRequest) =>
  post<MissionAttempt>(path`/api/v1/nodes/${nodeId}/attempts`, body, body.clientAttemptId);

export const submitAttemptPre = (attemptId: string, body: AttemptPreRequest, clientAttemptId: string) =>
  post<MissionPreResult>(path`/api/v1/attempts/${attemptId}/pre`, body, clientAttemptId);

export const requestAttemptHint = (attemptId: string, body: AttemptHintRequest) =>
  post<MissionHint>(path`/api/v1/attempts/${attemptId}/hints`, body);

export const completeAttempt = (attemptId: string, body: AttemptCompleteRequest, clientAttemptId: string) =>
  post<MissionCompletion>(path`/api/v1/attempts/${attemptId}/complete`, body, clientAttemptId);

/** Hands in missions that were finished without a network. */
export const syncAttempts = (body: { items: PathAttemptQueueItem[] }) =>
  post<AttemptSyncResult>('/api/v1/attempts/sync', body, body.items[0]?.clientAttemptId);

async function post<Reply>(url: string, data: object, clientAttemptId?: string): Promise<Reply> {
  const headers = { ...JSON_BODY, ...(clientAttemptId !== undefined && { 'Idempotency-Key': clientAttemptId }) };
  const reply = await customInstance<Data<Reply>>({ url, method: 'POST', data, headers });
  if (!reply?.data) throw new Error('The reply is empty');
  return reply.data;
}
