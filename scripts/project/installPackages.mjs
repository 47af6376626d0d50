import { spawn, spawnSync } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, readFileSync, statSync, utimesSync } from 'node:fs';
import { join } from 'node:path';

const installed = 'node_modules/.package-lock.json';
/** What the libraries ask for; `engines` and the README say so, too. */
const OLDEST_NODE = '20.19.4';
const changedAt = (path) => statSync(path, { throwIfNoEntry: false })?.mtimeMs ?? 0;

/**
 * Installs the packages of the lock file, unless nothing changed there since the last time. An install makes the
 * dictionaries, too; without one they are made again when their sources have changed.
 */
export async function installPackages() {
  if (process.versions.node.localeCompare(OLDEST_NODE, 'en', { numeric: true }) < 0) {
    console.error(`Node.js ${OLDEST_NODE} or newer is needed; this is ${process.version}.`);
    process.exit(1);
  }
  if (changedAt(installed) >= changedAt('package-lock.json')) {
    const build = ['--import', 'tsx', 'scripts/dictionary/build.ts'];
    const { status } = spawnSync(process.execPath, build, { stdio: ['ignore', 'inherit', 'inherit'] });
    if (status !== 0) process.exit(1);
    return;
  }
  console.log('Installing packages (the first time takes two minutes) …');
  // An install that was broken off leaves a folder, but not this file: then all begins anew.
  const command = existsSync(installed) ? 'install' : 'ci';
  const npm = spawn('npm', [command, '--no-audit', '--no-fund'], {
    stdio: ['ignore', 'inherit', 'inherit'],
    shell: process.platform === 'win32',
    env: { ...headersAtHand(), ...process.env },
  });
  // After Ctrl-C npm would go on for a while, and then take away what the next install has unpacked meanwhile.
  const breakOff = () => {
    npm.kill('SIGKILL');
    process.exit(1);
  };
  const signals = ['SIGINT', 'SIGTERM', 'SIGHUP'];
  for (const signal of signals) process.on(signal, breakOff);
  const [status] = await once(npm, 'exit');
  for (const signal of signals) process.off(signal, breakOff);
  if (status !== 0) process.exit(1);
  const now = new Date();
  utimesSync(installed, now, now);
}

/** Where SQLite has to be compiled, npm fetches Node's headers from Node's own site, unless it is told where they lie. */
function headersAtHand() {
  const folder = join(process.execPath, '../..');
  const versionFile = join(folder, 'include/node/node_version.h');
  if (!existsSync(versionFile)) return {};
  const numbers = readFileSync(versionFile, 'utf8').matchAll(/^#define NODE_(?:MAJOR|MINOR|PATCH)_VERSION (\d+)/gm);
  const version = Array.from(numbers, ([, number]) => number).join('.');
  return version === process.versions.node ? { npm_config_nodedir: folder } : {};
}
