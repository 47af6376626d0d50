import { spawnSync } from 'node:child_process';
import { existsSync, statSync, utimesSync } from 'node:fs';

const installed = 'node_modules/.package-lock.json';
/** What the libraries ask for; `engines` says so, too. */
const OLDEST_NODE = [20, 19];
const changedAt = (path) => statSync(path, { throwIfNoEntry: false })?.mtimeMs ?? 0;

/**
 * Installs the packages of the lock file, unless nothing changed there since the last time. An install makes the
 * dictionaries, too; without one they are made again when their sources have changed.
 */
export function installPackages() {
  const [major, minor] = process.versions.node.split('.').map(Number);
  if (major < OLDEST_NODE[0] || (major === OLDEST_NODE[0] && minor < OLDEST_NODE[1])) {
    console.error(`Node.js ${OLDEST_NODE.join('.')} or newer is needed; this is ${process.version}.`);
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
  const { status } = spawnSync('npm', [command, '--no-audit', '--no-fund'], {
    stdio: ['ignore', 'inherit', 'inherit'],
    shell: process.platform === 'win32',
  });
  if (status !== 0) process.exit(1);
  const now = new Date();
  utimesSync(installed, now, now);
}
