import { simulate } from './simulation';

// The README names the command for a longer run.
const operations = Number(process.env.OPERATIONS ?? 400);
const seed = Number(process.env.SEED ?? 1);

// The queue of a killed app stands still, and says so.
beforeAll(() => jest.spyOn(console, 'error').mockImplementation());

it(
  'loses, doubles and misplaces no card and no grade, whatever happens to two phones of two learners',
  async () => {
    const { faults, counts } = await simulate({ operations, seed });
    if (process.env.OPERATIONS) process.stdout.write(`${JSON.stringify(counts, null, 2)}\n`);
    expect(faults).toEqual([]);
  },
  20_000 + operations * 200,
);
