/*
 * Exports the app for Android, runs it on a made-up phone and counts what an idling Nok changes.
 * Two hooks feed the shared `counts`: one for animated updates, one for finished renders. The app
 * is opened and sent to its link before anything is measured, with waits for it to settle. Each
 * `subject` starts the counts from zero, and `parts` splits the result of the latest run, so it
 * has to be called after `subject`.
 */
import { spawnSync } from 'node:child_process';
import { setTimeout as wait } from 'node:timers/promises';
import { readBundle } from '../scripts/phone/bundle.mjs';
import { createPhone } from '../scripts/phone/phone.mjs';
import { expoCommand } from '../scripts/project/expoCommand.mjs';
import { moduleNames } from '../scripts/project/buildWebApp.mjs';
import { atEnd } from './support/atEnd';

const FOLDER = 'dist-bench-android';
const SECONDS = 5;

/**
 * Without bytecode the export holds plain JavaScript, which can be run here.
 */
const { command, args, env } = expoCommand(
  ...['export', '--platform', 'android', '--no-minify', '--no-bytecode', '--output-dir', FOLDER],
);
spawnSync(command, args, { env: { ...env, NOKA_BENCH: '1', MODULE_NAMES: moduleNames(FOLDER) } });

let counts = { moved: 0, painted: 0, rendered: 0 };
const phone = createPhone({
  backend: '',
  stored: { 'onboarding-state': JSON.stringify({ status: 'completed' }) },
  onError(error: unknown) {
    throw error;
  },
});
// The phone tells the script only of the layout of what it paints anew, so that needs no count of its own.
phone.onAnimated(({ type }: { type: string }) => void counts[type.startsWith('RNSVG') ? 'painted' : 'moved']++);
/**
 * The original is kept and called after counting, so that the phone still gets its views.
 */
const { completeRoot } = phone.uiManager;
phone.uiManager.completeRoot = (root: number, views: unknown[]) => {
  counts.rendered++;
  completeRoot(root, views);
};
// A made-up phone never comes to rest.
atEnd(() => process.exit());

phone.run(readBundle(FOLDER).script);
phone.openApp();
await wait(2000);
phone.openLink('nok?count=1');
await wait(6000);

export const name = 'what one idling Nok changes on a phone in a second, against a view that moves with every frame';
export const unit = 'changes';
export const goal = 3;
export const rounds = 3;
/**
 * One change for each frame at 60 Hz.
 */
export const baseline = () => 60;
export async function subject(): Promise<number> {
  counts = { moved: 0, painted: 0, rendered: 0 };
  await wait(1000 * SECONDS);
  // For example, 50 moves, 10 paintings and 5 renders in 5 seconds make 13 changes a second.
  return (counts.moved + counts.painted + counts.rendered) / SECONDS;
}
export const parts = () => ({
  'views moved': counts.moved / SECONDS,
  'shapes painted anew': counts.painted / SECONDS,
  'renders by React': counts.rendered / SECONDS,
});
