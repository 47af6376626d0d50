import { spawnSync } from 'node:child_process';
import { existsSync, statSync, utimesSync } from 'node:fs';

const installed = 'node_modules/.package-lock.json';
const changedAt = (path) => statSync(path, { throwIfNoEntry: false })?.mtimeMs ?? 0;

/** Installs the packages of the lock file, unless nothing changed there since the last time. */
export function installPackages() {
  if (Number(process.versions.node.split('.')[0]) < 20) {
    console.error(`Node.js 20 or newer is needed; this is ${process.version}.`);
    process.exit(1);
  }
  if (changedAt(installed) >= changedAt('package-lock.json')) return;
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
