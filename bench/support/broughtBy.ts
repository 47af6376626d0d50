import { readFileSync } from 'node:fs';
import { appFolder, moduleNames } from '../../scripts/project/buildWebApp.mjs';

/** Modules by their numbers in the bundle: how much each counts, and which others it needs. */
export type ModuleGraph = Map<number, { weight: number; needs: number[] }>;

/** How much each of the app's own modules brings along: what would be gone if it came by `import()`. */
export function broughtBy(modules: ModuleGraph, starts: number[]): Record<string, number> {
  const weigh = (without?: number) => {
    const reached = new Set(starts);
    let sum = 0;
    for (const id of reached) {
      const module = id === without ? undefined : modules.get(id);
      sum += module?.weight ?? 0;
      for (const needed of module?.needs ?? []) reached.add(needed);
    }
    return sum;
  };
  const names: string[] = JSON.parse(readFileSync(moduleNames(appFolder), 'utf8'));
  const all = weigh();
  return Object.fromEntries(
    Array.from(modules.keys(), (id) => [names[id] ?? '', id] as const)
      .filter(([name]) => name.startsWith('src/'))
      .map(([name, id]) => [name, all - weigh(id)]),
  );
}
