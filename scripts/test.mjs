// npm test: every check of the project. "npm test -- types unit" runs the named ones only.
import { mkdirSync, rmSync } from 'node:fs';
import { installForJourneys } from './project/findChromium.mjs';
import { installPackages } from './project/installPackages.mjs';
import { runSteps } from './project/runSteps.mjs';
import { resultsFolder, steps } from './project/testSteps.mjs';

const chosen = process.argv.slice(2);
const unknown = chosen.filter((name) => !(name in steps));
if (unknown.length > 0) {
  console.error(`No such step: ${unknown.join(', ')}. There are ${Object.keys(steps).join(', ')}.`);
  process.exit(1);
}

await installPackages();
// Without names all steps run, the journeys among them; a run of `types` alone needs no browser
// and leaves the machine as it is.
if (chosen.length === 0 || chosen.includes('journeys')) installForJourneys();
// Results of an earlier run must go: a runner that ends before it writes its file would otherwise
// have the old sums counted as its own.
rmSync(resultsFolder, { recursive: true, force: true });
mkdirSync(resultsFolder, { recursive: true });

const started = performance.now();
/**
 * A step waits for its `after` only if that one is in this list, so `journeys` named alone starts
 * at once.
 */
const done = await runSteps(chosen.length > 0 ? chosen.map((name) => steps[name]) : Object.values(steps));

console.log(`\n${'─'.repeat(60)}`);
for (const { title, outcome, seconds, counts } of done) {
  const mark = { passed: '✓', failed: '✗', skipped: '–' }[outcome];
  // A skipped step comes back without `counts`, so its line ends after the seconds, and it adds 0
  // to both sums.
  const tests = counts ? `${counts.passed} passed, ${counts.failed} failed` : '';
  console.log(`${mark} ${title.padEnd(24)}${`${seconds.toFixed(0)} s`.padStart(6)}  ${tests}`.trimEnd());
}
console.log(`All in ${((performance.now() - started) / 60_000).toFixed(1)} minutes\n`);

const sum = (field) => done.reduce((total, { counts }) => total + (counts?.[field] ?? 0), 0);
console.log(`${sum('passed')} passed, ${sum('failed')} failed`);
process.exitCode = done.every(({ outcome }) => outcome === 'passed') ? 0 : 1;
