// Usage: start.mjs <exported folder> <names of its modules>
// Compiles the Android bundle for the phone, and starts it with the native side made up: as far as the first screen, and
// then every module of the app. What breaks on a phone alone is noticed here.
import { execFile } from 'node:child_process';
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { performance } from 'node:perf_hooks';
import { setTimeout as wait } from 'node:timers/promises';
import { promisify } from 'node:util';
import { createPhone } from './phone.mjs';

const LONGEST_START_MS = 30_000;
const LONGEST_LIST = 10;
const compilers = { linux: 'linux64-bin', darwin: 'osx-bin', win32: 'win64-bin' };

const [folder, namesFile] = process.argv.slice(2);
const scripts = join(folder, '_expo/static/js/android');
const file = join(scripts, readdirSync(scripts)[0]);
const bundle = readFileSync(file, 'utf8');
const names = JSON.parse(readFileSync(namesFile, 'utf8'));
// A module ends with its number and those of what it needs.
const modules = Array.from(bundle.matchAll(/^\},(\d+),\[.*\]\);$/gm), ({ 1: id, index }) => ({ id, end: index }));

const failures = new Set();
const fail = (error) => failures.add(describe(error));
process.on('uncaughtException', fail);
process.on('unhandledRejection', fail);
// Whatever ends this script before its last line is a failure, too.
process.exitCode = 1;
process.on('exit', () => {
  for (const failure of [...failures].slice(0, LONGEST_LIST)) console.error(failure);
});

const compiler = join('node_modules/hermes-compiler/hermesc', compilers[process.platform], 'hermesc');
const compiled = promisify(execFile)(compiler, ['-O0', '-w', '-emit-binary', '-out', join(folder, 'compiled'), file]);

const phone = createPhone(fail);
const started = performance.now();
phone.run(bundle);
phone.openApp();
while (phone.texts().length === 0 && failures.size === 0 && performance.now() - started < LONGEST_START_MS) {
  await wait(20);
}
const [text] = phone.texts();
if (text === undefined) fail(new Error('The first screen shows no text'));

const own = modules.filter(({ id }) => /^src\/.*\.tsx?$/.test(names[id]));
if (own.length === 0) fail(new Error('The bundle has no module of the app'));
for (const { id } of own) phone.run(`__r(${id})`);
await compiled.catch(fail);

if (failures.size === 0) console.log(`Showed "${text}" and ran ${own.length} modules`);
process.exit(failures.size === 0 ? 0 : 1);

/** The message, and the files in which it happened, innermost first. */
function describe(error) {
  const places = Array.from(String(error?.stack).matchAll(/bundle:(\d+)/g), ([, line]) => fileAt(Number(line)));
  const [message] = String(error?.message ?? error).split('\n\n');
  return [message, ...new Set(places.filter(Boolean))].join('\n    ');
}

function fileAt(line) {
  let position = -1;
  for (let count = 1; count < line; count++) position = bundle.indexOf('\n', position + 1);
  return names[modules.find(({ end }) => end > position)?.id];
}
