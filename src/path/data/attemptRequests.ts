import type { Data } from '@/api/operations';
import { sendRequest } from '@/api/sendRequest';
import type {
  AttemptCompleteRequest,
  AttemptHintRequest,
  AttemptPreRequest,
  NodeAttemptRequest,
  PathAttemptQueueItem,
} from '@/api/shapes/missions';

// The requests of one try at a mission. Each names the try, so that one that is sent again does nothing twice.

export const createNodeAttempt = (nodeId: string, data: NodeAttemptRequest) =>
  contentOf(sendRequest('POST /api/v1/nodes/{id}/attempts', { id: nodeId, data }, naming(data.clientAttemptId)));

export const submitAttemptPre = (id: string, data: AttemptPreRequest, clientAttemptId: string) =>
  contentOf(sendRequest('POST /api/v1/attempts/{id}/pre', { id, data }, naming(clientAttemptId)));

export const requestAttemptHint = (id: string, data: AttemptHintRequest) =>
  contentOf(sendRequest('POST /api/v1/attempts/{id}/hints', { id, data }));

export const completeAttempt = (id: string, data: AttemptCompleteRequest, clientAttemptId: string) =>
  contentOf(sendRequest('POST /api/v1/attempts/{id}/complete', { id, data }, naming(clientAttemptId)));

/** Hands in missions that were finished without a network. */
export const syncAttempts = (data: { items: PathAttemptQueueItem[] }) =>
  contentOf(sendRequest('POST /api/v1/attempts/sync', { data }, naming(data.items[0]?.clientAttemptId)));

const naming = (clientAttemptId?: string) =>
  clientAttemptId === undefined ? {} : { headers: { 'Idempotency-Key': clientAttemptId } };

const contentOf = async <Content>(reply: Promise<Data<Content>>): Promise<Content> => (await reply).data;
