// npm run bench: how the hot paths do against something plain, measured in the same run. "-- word" picks by file name.
import { spawnSync } from 'node:child_process';
import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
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
  /** How much of the subject's number each of its parts accounts for. */
  parts?: () => Record<string, number>;
}

const LONGEST_LIST = 12;

const wanted = process.argv.slice(2);
const all = readdirSync(import.meta.dirname).filter((file) => file.endsWith('.ts') && file !== 'run.ts');
const files = all.filter((file) => wanted.length === 0 || wanted.some((part) => file.includes(part)));
const unknown = wanted.filter((part) => !all.some((file) => file.includes(part)));
if (unknown.length > 0) {
  console.error(`No measurement has ${unknown.join(' or ')} in its file name. There are ${all.join(', ')}.`);
  process.exitCode = 1;
}

if (files.length > 1) {
  // Each in a process of its own: what one has loaded or set must not meet the next.
  for (const file of files) {
    const run = spawnSync(process.execPath, [...process.execArgv, import.meta.filename, file], { stdio: 'inherit' });
    if (run.status !== 0) process.exitCode = 1;
  }
} else {
  for (const file of files) {
    try {
      const entry: Entry = await import(join(import.meta.dirname, file));
      console.log(await compare(entry));
      if (entry.parts) console.log(listParts(file, entry.parts()));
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

/** The largest parts; those that have changed since the last run stand first. */
function listParts(file: string, parts: Record<string, number>): string {
  const record = join('node_modules/.cache/noka', `${file}.json`);
  const before: Record<string, number> = existsSync(record) ? JSON.parse(readFileSync(record, 'utf8')) : parts;
  mkdirSync(dirname(record), { recursive: true });
  writeFileSync(record, JSON.stringify(parts));
  return Object.entries(parts)
    .map(([name, value]) => ({ name, value, change: Math.round(value - (before[name] ?? 0)) }))
    .sort((a, b) => Math.abs(b.change) - Math.abs(a.change) || b.value - a.value)
    .slice(0, LONGEST_LIST)
    .map(({ name, value, change }) => {
      const grown = change === 0 ? '' : `(${change > 0 ? '+' : ''}${change}) `;
      return `${value.toFixed(0).padStart(14)} ${grown}by ${name}`;
    })
    .join('\n');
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
