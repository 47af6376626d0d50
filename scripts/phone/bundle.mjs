import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { moduleNames } from '../project/buildWebApp.mjs';

/** The script of an exported Android app, and which source file each place of it comes from. */
export function readBundle(folder) {
  const scripts = join(folder, '_expo/static/js/android');
  const file = join(scripts, readdirSync(scripts)[0]);
  const script = readFileSync(file, 'utf8');
  const names = JSON.parse(readFileSync(moduleNames(folder), 'utf8'));
  // A module ends with its number and those of what it needs.
  const modules = Array.from(script.matchAll(/^\},(\d+),\[.*\]\);$/gm), ({ 1: id, index }) => ({
    id,
    name: names[id],
    end: index,
  }));

  function sourceOf(line) {
    let position = -1;
    for (let count = 1; count < line; count++) position = script.indexOf('\n', position + 1);
    return modules.find(({ end }) => end > position)?.name;
  }

  return {
    file,
    script,
    modules,
    /** The message, and the files in which it happened, innermost first. Worklets bear the name of their file. */
    describe(error) {
      const places = Array.from(
        String(error?.stack).matchAll(/bundle:(\d+)|at (?:Object\.)?(\w+Tsx?\d+) /g),
        ([, line, worklet]) => worklet ?? sourceOf(Number(line)),
      );
      const [message] = String(error?.message ?? error).split('\n\n');
      return [message, ...new Set(places.filter(Boolean))].join('\n    ');
    },
  };
}
