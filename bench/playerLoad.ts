import { film, loadOf, openBareVideo, openSignedIn, playFrom } from './support/playerPages';

export const name = 'processor time of a film that plays with its lines, against a bare video element';
export const unit = '%';
export const goal = 1.3;
export const rounds = 3;

export async function baseline(): Promise<number> {
  const page = await openBareVideo();
  await playFrom(page, 30);
  const load = await loadOf(page);
  await page.context().close();
  return load;
}

export async function subject(): Promise<number> {
  const page = await openSignedIn(`/media/player/${film.id}`);
  await playFrom(page, 30);
  // By then the controls have faded out, and what a new learner is shown once has come and gone.
  await page.waitForTimeout(16_000);
  await playFrom(page, 30);
  const load = await loadOf(page);
  await page.context().close();
  return load;
}
