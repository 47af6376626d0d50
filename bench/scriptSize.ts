/*
 * Adds up the scripts named in the page of a web build and compares the app with an empty one. For
 * the parts it reads the module definitions out of the same bundles, turns them into a graph and
 * asks what each module brings along.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { broughtBy, type ModuleGraph } from './support/broughtBy';
import { emptyApp } from './support/emptyApp';
import { ownApp } from './support/ownApp';

/** The scripts that the page itself loads. */
function firstScripts(folder: string): string[] {
  const page = readFileSync(join(folder, 'index.html'), 'utf8');
  return Array.from(page.matchAll(/<script src="([^"]+)"/g), ([, path = '']) =>
    readFileSync(join(folder, path), 'utf8'),
  );
}

const size = (folder: string) => firstScripts(folder).reduce((sum, script) => sum + script.length, 0) / 1000;

export const name = 'JavaScript that the first page loads, against an empty Expo app';
export const unit = 'kB';
export const goal = 3;
export const rounds = 1;
export const baseline = () => size(emptyApp());
export const subject = () => size(ownApp());

export function parts(): Record<string, number> {
  const modules: ModuleGraph = new Map();
  const starts: number[] = [];
  for (const script of firstScripts(ownApp())) {
    // Cuts before each definition and keeps its opening; the text ahead of the first one has no
    // number and list, and is skipped below.
    for (const definition of script.split(/\n(?=__d\()/)) {
      const [, id, needed] = /.*,(\d+),(\[[\d,]*\]|\{".*\})\);/s.exec(definition) ?? [];
      if (id === undefined || needed === undefined) continue;
      // The list is an array, or an object with paths for modules that come by `import()`. From
      // {"0":3,"1":4,"paths":{"4":"x"}} only 3 remains, as 4 is not loaded at once.
      const { paths = {}, ...needs } = JSON.parse(needed) as Record<string, number> & { paths?: object };
      const atOnce = Object.values(needs).filter((need) => !(need in paths));
      modules.set(Number(id), { weight: definition.length / 1000, needs: atOnce });
    }
    for (const [, id] of script.matchAll(/__r\((\d+)\)/g)) starts.push(Number(id));
  }
  return broughtBy(modules, starts);
}
