// Types the first command of every newcomer, on a port and a data folder of its own, and asks for what they see first.
import { spawn } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

const LEARNER = { email: 'sara@noka.example', password: 'noka-learns-1' };

const dataFolder = mkdtempSync(join(tmpdir(), 'noka-start-'));
const start = spawn('npm', ['start'], {
  env: { ...process.env, PORT: '0', DATA_DIR: dataFolder },
  stdio: ['ignore', 'pipe', 'inherit'],
});
// The app still runs then. It is ended with all that is left of a step, also when somebody breaks the step off.
process.on('exit', () => rmSync(dataFolder, { recursive: true, force: true }));

const address = await new Promise((resolve) => {
  start.stdout.setEncoding('utf8').on('data', (text) => {
    process.stdout.write(text);
    const [found] = /http:\/\/localhost:\d+/.exec(text) ?? [];
    if (found) resolve(found);
  });
  start.on('close', () => resolve(null));
});
if (!address) throw new Error('npm start ended without an address');

async function ask(path, request) {
  const answer = await fetch(address + path, request);
  const body = Buffer.from(await answer.arrayBuffer());
  if (!answer.ok || body.length === 0) throw new Error(`${path}: ${answer.status}, ${body.length} bytes`);
  return body.toString('latin1');
}

const page = await ask('/');
const [, script] = /<script src="([^"]+)"/.exec(page) ?? [];
if (!script) throw new Error('The page has no script');
await ask(script);
const engine = await ask('/sqlite/sqlite3.wasm');
if (!engine.startsWith('\0asm')) throw new Error('/sqlite/sqlite3.wasm is something else');
await ask('/sqlite/worker.mjs');
await ask('/api/auth/sign-in/email', {
  method: 'POST',
  headers: { 'content-type': 'application/json', origin: address },
  body: JSON.stringify(LEARNER),
});
console.log('The app opens, and a learner can sign in');
process.exit(0);
