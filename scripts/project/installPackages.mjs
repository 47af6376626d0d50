import { spawnSync } from 'node:child_process';
import { existsSync, statSync, utimesSync } from 'node:fs';

const installed = 'node_modules/.package-lock.json';
const changedAt = (path) => statSync(path, { throwIfNoEntry: false })?.mtimeMs ?? 0;

/**
 * Installs the packages of the lock file, unless nothing changed there since the last time. An install makes the
 * dictionaries, too; without one they are made again when their sources have changed.
 */
export function installPackages() {
  if (Number(process.versions.node.split('.')[0]) < 20) {
    console.error(`Node.js 20 or newer is needed; this is ${process.version}.`);
    process.exit(1);
  }
  if (changedAt(installed) >= changedAt('package-lock.json')) {
    const build = ['--import', 'tsx', 'scripts/dictionary/build.ts'];
    const { status } = spawnSync(process.execPath, build, { stdio: ['ignore', 'inherit', 'inherit'] });
    if (status !== 0) process.exit(1);
    return;
  }
  console.log('Installing packages (the first time takes two minutes) …');
  const command = existsSync('node_modules') ? 'install' : 'ci';
  const { status } = spawnSync('npm', [command, '--no-audit', '--no-fund'], {
    stdio: ['ignore', 'inherit', 'inherit'],
    shell: process.platform === 'win32',
  });
  if (status !== 0) process.exit(1);
  const now = new Date();
  utimesSync(installed, now, now);
}
