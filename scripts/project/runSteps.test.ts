import { runSteps } from './runSteps.mjs';

const step = (title: string, script: string) => ({
  title,
  cores: 1,
  commands: [{ command: process.execPath, args: ['-e', script], env: process.env }],
});

test('a step that has fallen silent is ended and says so, and a slow one that goes on is not', async () => {
  const done = await runSteps(
    [
      step(
        'slow',
        'let n = 0; const t = setInterval(() => { console.log(n); if (++n === 12) clearInterval(t); }, 300)',
      ),
      step('hanging', 'console.log("begun"); setInterval(() => {}, 1000)'),
    ],
    2000,
  );
  expect(done).toMatchObject([
    { title: 'slow', outcome: 'passed' },
    { title: 'hanging', outcome: 'failed', output: expect.stringMatching(/^begun\n[^]*Stopped/) },
  ]);
});
