/*
 * Runs real Node processes through `runSteps`, with two seconds of silence allowed instead of the
 * default minutes.
 */
import { runSteps } from './runSteps.mjs';

const step = (title: string, script: string) => ({
  title,
  cores: 1,
  commands: [{ command: process.execPath, args: ['-e', script], env: process.env }],
});

/** As long as this one runs, the step's output has no end. */
const startAnother = `
  require('node:child_process').spawn(process.execPath, ['-e', 'setInterval(() => {}, 1000)'], { stdio: 'inherit' });`;

test('a step that has fallen silent is ended with all that it started, and a slow one that goes on is not', async () => {
  // The slow step prints twelve times, 300 ms apart, so it takes about 3.6 s: longer than the 2000
  // ms limit, but each line starts that count anew.
  const done = await runSteps(
    [
      step(
        'slow',
        'let n = 0; const t = setInterval(() => { console.log(n); if (++n === 12) clearInterval(t); }, 300)',
      ),
      step('hanging', `console.log("begun"); setInterval(() => {}, 1000); ${startAnother}`),
    ],
    2000,
  );
  expect(done).toMatchObject([
    { title: 'slow', outcome: 'passed' },
    { title: 'hanging', outcome: 'failed', output: expect.stringMatching(/^begun\n[^]*Stopped/) },
  ]);
});
