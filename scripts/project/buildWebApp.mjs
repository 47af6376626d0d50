import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { cpSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import { expoCommand } from './expoCommand.mjs';

const sources = ['src', 'assets', 'public', 'scripts/project', 'index.ts', 'package-lock.json'];
const settings = [
  '.env',
  '.env.local',
  'app.json',
  'app.config.js',
  'metro.config.js',
  'babel.config.js',
  'tsconfig.json',
];
/** Tells of which sources and settings a folder holds the build. */
const mark = (folder) => join(folder, '.built-from');

/** Where the backend looks for the web app. */
export const appFolder = process.env.APP_DIR ?? 'dist';

/** Which file each number in the scripts of a build stands for, as a list. */
export const moduleNames = (folder) => join(folder, '.modules.json');

/** Exports the web app into a folder, unless it holds a build of the same sources and settings already. */
export function buildWebApp(folder, environment = {}) {
  copySqlite();
  const state = fingerprint(environment);
  if (read(mark(folder)) === state) return;
  console.log('Building the web app (half a minute) …');
  rmSync(mark(folder), { force: true });
  const { command, args, env } = expoCommand('export', '--platform', 'web', '--output-dir', folder);
  const built = spawnSync(command, args, {
    env: { ...env, ...environment, MODULE_NAMES: moduleNames(folder) },
    encoding: 'utf8',
  });
  if (built.status !== 0) {
    console.error(built.stdout + built.stderr);
    process.exit(1);
  }
  completePage(folder);
  compress(folder);
  writeFileSync(mark(folder), state);
}

/** SQLite for browsers, and the worker that runs it, are served as they are, beside the bundle. */
export function copySqlite() {
  const library = 'node_modules/@sqlite.org/sqlite-wasm/sqlite-wasm/jswasm';
  const files = {
    'sqlite3.mjs': join(library, 'sqlite3.mjs'),
    'sqlite3.wasm': join(library, 'sqlite3.wasm'),
    'worker.mjs': 'src/platform/databaseWorker.mjs',
  };
  for (const [name, from] of Object.entries(files))
    cpSync(from, join('public/sqlite', name), { preserveTimestamps: true });
}

/**
 * Names in the page what the browser should fetch beside the first script: the fonts at once, and the scripts of the
 * screens when it has time, so that they open without the network, too.
 */
function completePage(folder) {
  const path = join(folder, 'index.html');
  const page = readFileSync(path, 'utf8');
  const files = readdirSync(folder, { recursive: true }).map((file) => `/${file}`);
  const fonts = files
    .filter((file) => /(Inter|Vazir)[^/]*\.ttf$/.test(file))
    .map((file) => `<link rel="preload" as="font" type="font/ttf" crossorigin href="${file}">`);
  const later = files.filter((file) => file.startsWith('/_expo/') && file.endsWith('.js') && !page.includes(file));
  const fetchLater = `for (const href of ${JSON.stringify(later)}) document.head.append(Object.assign(document.createElement('link'), { rel: 'prefetch', as: 'script', href }));`;
  const script = `<script>addEventListener('load', () => setTimeout(() => { ${fetchLater} }, 500));</script>`;
  writeFileSync(path, page.replace('</title>', `</title>\n    ${fonts.join('\n    ')}\n    ${script}`));
}

/** Puts a compressed copy beside each file that gains by it; the backend sends those. */
function compress(folder) {
  for (const file of readdirSync(folder, { recursive: true })) {
    if (!/^[^.].*\.(html|css|js|mjs|json|wasm|ttf|ico)$/.test(file)) continue;
    const path = join(folder, file);
    writeFileSync(`${path}.gz`, gzipSync(readFileSync(path)));
  }
}

function fingerprint(environment) {
  const hash = createHash('sha1').update(JSON.stringify(environment));
  const buildSettings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
  hash.update(JSON.stringify(buildSettings.sort()));
  const add = (path) => {
    const stat = statSync(path, { throwIfNoEntry: false });
    if (stat?.isDirectory()) for (const name of readdirSync(path).sort()) add(join(path, name));
    else if (stat) hash.update(`${path} ${stat.size} ${stat.mtimeMs}\n`);
  };
  for (const path of [...sources, ...settings]) add(path);
  return hash.digest('hex');
}

function read(path) {
  try {
    return readFileSync(path, 'utf8');
  } catch {
    return null;
  }
}
