import { film, loadOf, openPlainPlayer, openSignedIn, playFrom } from './support/playerPages';

export const name = 'processor time of a film that plays with its lines, against a plain page that does the same';
export const unit = '%';
export const goal = 1.8;
export const rounds = 2;
/** Long enough for several lines. */
const MEASURED_MS = 20_000;

export async function baseline(): Promise<number> {
  const page = await openPlainPlayer();
  await playFrom(page, 30);
  const load = await loadOf(page, MEASURED_MS);
  await page.context().close();
  return load;
}

export async function subject(): Promise<number> {
  const page = await openSignedIn(`/media/player/${film.id}`);
  // Some minutes into the film: the controls have faded out, what a new learner is shown once has come and gone, and the
  // browser has compiled what runs often and tidied up after the opening.
  await playFrom(page, 30, 4);
  await page.waitForTimeout(45_000);
  await playFrom(page, 30);
  const load = await loadOf(page, MEASURED_MS);
  await page.context().close();
  return load;
}
