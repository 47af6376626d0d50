/*
 * Compares the script heap of one player page early in a film with the heap after more playing.
 * The page and its debugging session are shared by all calls, so whatever stays in memory adds up
 * from round to round.
 */
import { film, openSignedIn, playFrom } from './support/playerPages';

const page = await openSignedIn(`/media/player/${film.id}`);
await playFrom(page, 0, 2);
await page.waitForTimeout(60_000);
const session = await page.context().newCDPSession(page);

async function heap(): Promise<number> {
  await session.send('HeapProfiler.collectGarbage');
  await page.waitForTimeout(500);
  await session.send('HeapProfiler.collectGarbage');
  return (await session.send('Runtime.getHeapUsage')).usedSize / 2 ** 20;
}
/**
 * Taken once while the module loads, before the first call of the subject; the baseline only
 * repeats it.
 */
const atFirst = await heap();

export const name = 'memory after ten minutes of a film at double speed, against its first minute';
export const unit = 'MB';
export const goal = 1.1;
export const rounds = 1;
export const baseline = () => atFirst;
/** Each of the two rounds plays five minutes of the film. */
export async function subject(): Promise<number> {
  await playFrom(page, 0, 2);
  await page.waitForTimeout(150_000);
  return heap();
}
