import { TestBackend } from '../../backend/testing';
import { simulate } from './simulation';

// The README names the command for a longer run.
const operations = Number(process.env.OPERATIONS ?? 400);
const seed = Number(process.env.SEED ?? 1);

const backend = new TestBackend();
beforeAll(async () => {
  // The queue of a killed app stands still, and says so.
  jest.spyOn(console, 'error').mockImplementation();
  await backend.start();
});
afterAll(() => backend.dispose());

it(
  'loses, doubles and misplaces no card and no grade, whatever happens to two phones of two learners',
  async () => {
    const { faults, counts } = await simulate(backend, { operations, seed });
    if (process.env.OPERATIONS) process.stdout.write(`${JSON.stringify(counts, null, 2)}\n`);
    expect(faults).toEqual([]);
  },
  20_000 + operations * 200,
);
