/*
 * Checks against a test HTTP server that aborting the caller's signal rejects a request with
 * ERR_CANCELED.
 */
import { startHttpServer } from '@tests/httpServer';
import { phoneFetch } from '@tests/phoneFetch';
import { sendRequest } from './sendRequest';

jest.mock('@/core/buildSettings', () => ({ APP_CHANNEL: 'myket' }));

it('gives a request up when its caller does', async () => {
  globalThis.fetch = phoneFetch;
  const server = await startHttpServer();
  // The addresses are filled in late, as the server's url is known only once it runs.
  Object.assign(jest.requireMock('@/core/buildSettings'), { DIRECT_API_URL: server.url, TUNNEL_API_URL: server.url });
  const caller = new AbortController();
  // Aborting from here makes sure that the request is already under way.
  server.answer = () => {
    caller.abort();
    return { fault: 'hang' };
  };
  const request = sendRequest('GET /api/v1/me/flashcards', { params: {} }, { signal: caller.signal });
  await expect(request).rejects.toMatchObject({ code: 'ERR_CANCELED' });
  await server.stop();
});
