import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { createBackend } from './backend';
import { settings } from './settings';

const { PORT = '8080', TUNNEL_PORT, HOST = '127.0.0.1' } = process.env;

const answer = await createBackend(settings);

for (const port of [PORT, TUNNEL_PORT]) {
  if (port === undefined) continue;
  const server = createServer((req, res) => void answer(req, res));
  server.listen(Number(port), HOST, () => {
    console.log(`Noka: http://localhost:${(server.address() as AddressInfo).port}`);
  });
}
