/*
 * Creates the backend and serves it over HTTP on PORT, and on TUNNEL_PORT too when that is set.
 * Both servers share one answer function, so they work on the same backend. A damaged database or
 * a taken port ends the process with a message.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { createBackend, isDamage } from './backend';
import { settings } from './settings';

const { PORT = '8080', TUNNEL_PORT, HOST = '127.0.0.1' } = process.env;

const answer = await createBackend(settings).catch((error: unknown) => {
  if (!isDamage(error)) throw error;
  return giveUp(`The database in ${settings.dataFolder} is damaged. "npm run backend:reset" makes a new one.`);
});

for (const port of [PORT, TUNNEL_PORT]) {
  if (port === undefined) continue;
  const server = createServer((req, res) => void answer(req, res));
  // Who is busy notices late that an idle connection was closed, and would lose the next request on it.
  server.keepAliveTimeout = 30_000;
  server.listen(Number(port), HOST, () => {
    // Asked of the server, because PORT=0 lets the system pick the port.
    console.log(`Noka: http://localhost:${(server.address() as AddressInfo).port}`);
  });
  server.on('error', (error: NodeJS.ErrnoException) => {
    if (error.code !== 'EADDRINUSE') throw error;
    giveUp(`Port ${port} is taken. Name another one in the setting PORT, for instance PORT=8090.`);
  });
}

function giveUp(reason: string): never {
  console.error(reason);
  process.exit(1);
}
