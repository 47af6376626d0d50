// npm run bench: how the hot paths do against something plain, measured in the same run. "-- word" picks by file name.
import { spawnSync } from 'node:child_process';
import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { cleanUp } from './support/atEnd';

type Measured = () => unknown;

/** What a file in this folder exports; the README tells how to add one. */
interface Entry {
  name: string;
  baseline: Measured;
  subject: Measured;
  /** What numbers returned by the two stand for; without it, the time of each call is what counts. */
  unit?: string;
  /** The ratio that we want to stay below. */
  goal?: number;
  rounds?: number;
}

const files = readdirSync(import.meta.dirname)
  .filter((file) => file.endsWith('.ts') && file !== 'run.ts')
  .filter((file) => process.argv.slice(2).every((part) => file.includes(part)));

if (files.length > 1) {
  // Each in a process of its own: what one has loaded or set must not meet the next.
  for (const file of files) {
    const run = spawnSync(process.execPath, [...process.execArgv, import.meta.filename, file], { stdio: 'inherit' });
    if (run.status !== 0) process.exitCode = 1;
  }
} else {
  for (const file of files) {
    try {
      console.log(await compare(await import(join(import.meta.dirname, file))));
    } catch (error) {
      console.error(`${file} failed:`, error);
      process.exitCode = 1;
    } finally {
      await cleanUp();
    }
  }
}

async function compare({ name, baseline, subject, unit, goal, rounds = 15 }: Entry): Promise<string> {
  const values: [number[], number[]] = [[], []];
  // Turn by turn, so that whatever else the computer does meets both; the first round only warms up.
  for (let round = 0; round <= rounds; round++) {
    for (const [side, measured] of [baseline, subject].entries()) {
      const value = await measure(measured, unit);
      if (round > 0) values[side]?.push(value);
    }
  }
  const [plain, ours] = [median(values[0]), median(values[1])];
  const ratio = ours / plain;
  const verdict = goal === undefined ? '' : `, goal ${goal}: ${ratio <= goal ? 'met' : 'missed'}`;
  const shown = (value: number) => `${value.toPrecision(3)} ${unit ?? 'ms'}`;
  return `${ratio.toFixed(2).padStart(6)} ×  ${name} (${shown(ours)} against ${shown(plain)}${verdict})`;
}

async function measure(measured: Measured, unit: string | undefined): Promise<number> {
  const started = performance.now();
  const result = await measured();
  return unit === undefined ? performance.now() - started : Number(result);
}

function median(values: number[]): number {
  const sorted = values.toSorted((a, b) => a - b);
  const middle = Math.floor(sorted.length / 2);
  return sorted.length % 2 === 1 ? (sorted[middle] ?? 0) : ((sorted[middle - 1] ?? 0) + (sorted[middle] ?? 0)) / 2;
}
