import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join, resolve } from 'node:path';
import { createBackend } from './backend';

const here = import.meta.dirname;
const { PORT = '8080', TUNNEL_PORT, HOST = '127.0.0.1', DATA_DIR, APP_DIR, LOG_REQUESTS, NODE_ENV } = process.env;

const answer = await createBackend({
  dataFolder: resolve(DATA_DIR ?? join(here, '.data')),
  mediaFolder: join(here, 'media'),
  appFolder: resolve(APP_DIR ?? join(here, '..', 'dist')),
  controls: NODE_ENV !== 'production',
  logRequests: Boolean(LOG_REQUESTS),
});

for (const port of [PORT, TUNNEL_PORT]) {
  if (port === undefined) continue;
  const server = createServer((req, res) => void answer(req, res));
  server.listen(Number(port), HOST, () => {
    console.log(`Noka: http://localhost:${(server.address() as AddressInfo).port}`);
  });
}
