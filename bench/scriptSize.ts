import { readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { emptyApp } from './support/emptyApp';
import { ownApp } from './support/ownApp';

/** Kilobytes of the scripts that the page itself loads. */
function scriptSize(folder: string): number {
  const page = readFileSync(join(folder, 'index.html'), 'utf8');
  const scripts = Array.from(page.matchAll(/<script src="([^"]+)"/g), ([, path = '']) => join(folder, path));
  return scripts.reduce((sum, script) => sum + statSync(script).size, 0) / 1000;
}

export const name = 'JavaScript that the first page loads, against an empty Expo app';
export const unit = 'kB';
export const rounds = 1;
export const baseline = () => scriptSize(emptyApp());
export const subject = () => scriptSize(ownApp());
