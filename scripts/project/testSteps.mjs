import { readFileSync } from 'node:fs';
import { moduleNames } from './buildWebApp.mjs';
import { expoCommand } from './expoCommand.mjs';

export const resultsFolder = process.env.TEST_RESULTS ?? 'test-results';

const node = (...args) => ({ command: process.execPath, args, env: process.env });
const readResults = (name) => JSON.parse(readFileSync(`${resultsFolder}/${name}.json`, 'utf8'));

const ANDROID = 'dist-android';

/** The bundle as plain script, which Node can start. */
function exportAndroid() {
  const asScript = ['--no-minify', '--no-bytecode', '--output-dir', ANDROID];
  const { env, ...command } = expoCommand('export', '--platform', 'android', ...asScript);
  return { ...command, env: { ...env, MODULE_NAMES: moduleNames(ANDROID) } };
}

/**
 * The checks in the order of their start. `cores` is how many a check keeps busy, `after` the one whose result it needs.
 * `count` reads the sums of a test runner's own results.
 */
export const steps = {
  start: { title: 'npm start', cores: 5, commands: [node('scripts/check-start.mjs')] },
  // They take longest: the others run beside them.
  journeys: {
    title: 'journeys',
    cores: 4,
    after: 'npm start', // which builds the app
    commands: [node('node_modules/@playwright/test/cli.js', 'test', '--workers=4')],
    count() {
      const { stats, errors } = readResults('journeys');
      return { passed: stats.expected, failed: stats.unexpected + errors.length };
    },
  },
  types: {
    title: 'types',
    cores: 1,
    commands: [expoCommand('customize', 'tsconfig.json'), node('node_modules/typescript/bin/tsc', '--noEmit')],
  },
  lint: {
    title: 'lint',
    cores: 3,
    commands: [node('node_modules/eslint/bin/eslint.js', '--max-warnings', '0', '--concurrency', '3', '.')],
  },
  format: { title: 'format', cores: 1, commands: [node('node_modules/@biomejs/biome/bin/biome', 'format', '.')] },
  generated: {
    title: 'generated code',
    cores: 1,
    commands: [
      node('scripts/build-theme-css.mjs', '--check'),
      node('scripts/build-icon-set.mjs', '--check'),
      node('--import', 'tsx', 'scripts/api/generate.ts', '--check'),
    ],
  },
  android: {
    title: 'Android app',
    cores: 4,
    commands: [exportAndroid(), node('--import', 'tsx', 'scripts/phone/check.mjs', ANDROID)],
  },
  unit: {
    title: 'unit tests',
    cores: 4,
    commands: [
      node(
        'node_modules/jest/bin/jest.js',
        '--ci',
        '--maxWorkers=4',
        '--json',
        `--outputFile=${resultsFolder}/unit.json`,
      ),
    ],
    count() {
      const { numPassedTests, numFailedTests, numRuntimeErrorTestSuites } = readResults('unit');
      return { passed: numPassedTests, failed: numFailedTests + numRuntimeErrorTestSuites };
    },
  },
};
