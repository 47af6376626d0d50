// Usage: node --import tsx scripts/phone/walk.mjs <journey> <exported folder>
// Walks one of the journeys on a made-up phone, with a development backend of its own, until the first error.
import { TestBackend } from '../../backend/testing';
import { readBundle } from './bundle.mjs';
import { journeys } from './journeys.mjs';
import { startPhone } from './startPhone.mjs';

const [name, folder] = process.argv.slice(2);
const { prepare, walk, ...device } = journeys[name];
const bundle = readBundle(folder);
const backend = new TestBackend();
let step = 'The start';
let hasEnded = false;

async function end(error) {
  if (hasEnded) return;
  hasEnded = true;
  if (error) console.log(`${step}: ${bundle.describe(error)}`);
  await backend.dispose();
  process.exit(error ? 1 : 0);
}
process.on('uncaughtException', end);
process.on('unhandledRejection', end);

await backend.start();
await prepare?.(backend);
const hands = await startPhone({ ...device, bundle, backend, onError: end });
await walk({ ...hands, backend, step: (title) => (step = title) });
await end();
