import { spawn } from 'node:child_process';
import { availableParallelism } from 'node:os';

/** How long a step may print nothing. What takes long prints as it goes on; the rest is done in a minute or two. */
const LONGEST_SILENCE_MS = 8 * 60_000;
/** What a test runner may take to say what it has found so far. */
const LAST_WORDS_MS = 30_000;
const running = new Set();

/**
 * Runs steps side by side as far as the cores reach, in their order; what a step prints is shown when it failed. A slow
 * machine is no failure, so a step is ended only when it has fallen silent.
 */
export async function runSteps(steps, longestSilenceMs = LONGEST_SILENCE_MS) {
  const waiting = [...steps];
  const done = [];
  let freeCores = Math.max(availableParallelism(), ...steps.map(({ cores }) => cores));

  await new Promise((resolve) => {
    function startWhatFits() {
      for (const step of [...waiting]) {
        const needed = steps.some(({ title }) => title === step.after) ? step.after : undefined;
        const before = done.find(({ title }) => title === needed);
        if (needed && !before) continue;
        if (before && before.outcome !== 'passed') {
          waiting.splice(waiting.indexOf(step), 1);
          finish(step, { outcome: 'skipped', seconds: 0, output: `Not run, since this failed: ${needed}\n` });
          continue;
        }
        if (step.cores > freeCores) continue;
        waiting.splice(waiting.indexOf(step), 1);
        freeCores -= step.cores;
        console.log(`  ${step.title} …`);
        void runStep(step, longestSilenceMs).then((result) => {
          freeCores += step.cores;
          finish(step, result);
          startWhatFits();
        });
      }
      if (done.length === steps.length) resolve();
    }

    function finish(step, result) {
      done.push({ title: step.title, ...result });
      if (result.outcome === 'passed') console.log(`✓ ${step.title} (${result.seconds.toFixed(0)} s)`);
      else console.log(`\n✗ ${step.title}\n${result.output}`);
    }
    startWhatFits();
  });
  return steps.map(({ title }) => done.find((result) => result.title === title));
}

async function runStep({ commands, count }, longestSilenceMs) {
  const started = performance.now();
  let output = '';
  let outcome = 'passed';
  let counts = { passed: 0, failed: 0 };
  for (const command of commands) {
    if (outcome !== 'passed') break;
    const result = await runCommand(command, longestSilenceMs);
    output += result.output;
    if (result.code !== 0) outcome = 'failed';
  }
  try {
    counts = count?.() ?? { passed: outcome === 'passed' ? 1 : 0, failed: 0 };
  } catch (error) {
    outcome = 'failed';
    output += `\nThere are no results to count: ${error.message}\n`;
  }
  // A step can fail without a test that has.
  if (outcome === 'failed') counts.failed ||= 1;
  return { outcome, output, counts, seconds: (performance.now() - started) / 1000 };
}

function runCommand({ command, args, env }, longestSilenceMs) {
  return new Promise((resolve) => {
    // A process group of its own, so that whatever it started can be ended with it.
    const child = spawn(command, args, { env, stdio: ['ignore', 'pipe', 'pipe'], detached: true });
    let output = '';
    let lastWords;
    running.add(child);
    const silence = setTimeout(() => {
      output += `\nStopped: it had printed nothing for ${longestSilenceMs / 60_000} minutes.\n`;
      child.kill('SIGINT');
      lastWords = setTimeout(() => end(child), LAST_WORDS_MS);
    }, longestSilenceMs);
    for (const stream of [child.stdout, child.stderr]) {
      stream.setEncoding('utf8').on('data', (text) => {
        output += text;
        if (!lastWords) silence.refresh();
      });
    }
    child.on('error', (error) => (output += error.message));
    child.on('exit', () => end(child));
    child.on('close', (code) => {
      clearTimeout(silence);
      clearTimeout(lastWords);
      running.delete(child);
      resolve({ code, output });
    });
  });
}

function end(child) {
  try {
    process.kill(-child.pid, 'SIGKILL');
  } catch {
    // It has ended by itself.
  }
}

for (const signal of ['SIGINT', 'SIGTERM']) {
  process.on(signal, () => {
    for (const child of running) end(child);
    process.exit(130);
  });
}
