/*
 * Counts the modules that each of two web builds runs before its first text. A script put into the
 * page records them with the module that asked for each; both counts are taken once while this
 * module loads, and the parts are worked out from the same record.
 */
import { join } from 'node:path';
import { broughtBy, type ModuleGraph } from './support/broughtBy';
import { emptyApp } from './support/emptyApp';
import { inBrowser } from './support/inBrowser';
import { ownApp } from './support/ownApp';

interface ModuleRun {
  id: number;
  askedBy: number | null;
}

declare global {
  var modulesBeforeText: ModuleRun[] | undefined;
}

async function countedIn(folder: string): Promise<ModuleRun[]> {
  const { withPage } = await inBrowser(folder);
  return withPage({}, async (page) => {
    // Has to be added before the page is opened, so that it runs ahead of the bundle.
    await page.addInitScript({ path: join(import.meta.dirname, 'support/watchModules.js') });
    await page.goto('/');
    const run = await page.waitForFunction(() => globalThis.modulesBeforeText);
    return (await run.jsonValue()) ?? [];
  });
}

const empty = await countedIn(emptyApp());
const noka = await countedIn(ownApp());

export const name = 'modules that run before the first text, against an empty Expo app';
export const unit = 'modules';
export const goal = 1.5;
export const rounds = 1;
export const baseline = () => empty.length;
export const subject = () => noka.length;

export function parts(): Record<string, number> {
  // Each module weighs 1, so a part is a number of modules. The record names who asked, the graph
  // wants who is needed, so the links are turned round: module 5 asked for by 2 becomes a need of
  // 2. Modules that nobody asked for are the starts.
  const modules: ModuleGraph = new Map(noka.map(({ id }) => [id, { weight: 1, needs: [] }]));
  for (const { id, askedBy } of noka) if (askedBy !== null) modules.get(askedBy)?.needs.push(id);
  return broughtBy(
    modules,
    noka.filter(({ askedBy }) => askedBy === null).map(({ id }) => id),
  );
}
