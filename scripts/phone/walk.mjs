// Usage: node --import tsx scripts/phone/walk.mjs <journey> <exported folder>
// Walks one of the journeys on a made-up phone, with a development backend of its own, until the first error.
import { setTimeout as wait } from 'node:timers/promises';
import { learners } from '../../backend/seed/learners';
import { TestBackend } from '../../backend/testing';
import { readBundle } from './bundle.mjs';
import { journeys } from './journeys.mjs';
import { createPhone } from './phone.mjs';

const LONGEST_WAIT_MS = 30_000;

const [name, folder] = process.argv.slice(2);
const { learner, stored, prepare, walk } = journeys[name];
const bundle = readBundle(folder);
const backend = new TestBackend();
let step = 'The start';

async function end(error) {
  process.removeAllListeners('unhandledRejection').on('unhandledRejection', () => undefined);
  process.removeAllListeners('uncaughtException').on('uncaughtException', () => undefined);
  if (error) console.log(`${step}: ${bundle.describe(error)}`);
  await backend.dispose();
  process.exit(error ? 1 : 0);
}
process.on('uncaughtException', end);
process.on('unhandledRejection', end);

/** What lies in the secure store of a learner who has signed in. */
async function signIn({ email }) {
  const answer = await backend.ask('POST', '/api/auth/sign-in/email', { email, password: 'noka-learns-1' });
  const [, cookie, value] = answer.headers.get('set-cookie').match(/([\w.-]+session_token)=([^;]+)/);
  const session = await backend.ask('GET', '/api/auth/get-session', undefined, answer.body.token);
  return {
    vuzozez_session_data: JSON.stringify(session.body),
    vuzozez_cookie: JSON.stringify({ [cookie]: { value, expires: '2099-01-01T00:00:00.000Z' } }),
  };
}

await backend.start();
await prepare?.(backend);
const phone = createPhone({
  backend: backend.address,
  secrets: learner && (await signIn(learners[learner])),
  stored: { 'app-preferences': JSON.stringify({ language: 'en' }), ...stored },
  onError: end,
});

async function until(what, find) {
  for (const start = Date.now(); Date.now() - start < LONGEST_WAIT_MS; await wait(50)) {
    const found = await find();
    if (found) return found;
  }
  throw new Error(`There is no ${what}, but: ${phone.texts().slice(-20).join(' | ')}`);
}
const see = (text) => until(`"${text}"`, () => phone.find(text).at(-1));

phone.run(bundle.script);
await walk({
  phone,
  backend,
  until,
  see,
  press: async (text) => phone.press(await see(text)),
  step: (title) => (step = title),
});
await end();
