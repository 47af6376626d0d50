// Usage: node --import tsx scripts/phone/check.mjs <exported folder>
// Compiles the Android bundle for the phone, runs every module of the app, and walks the journeys, some side by side.
import { execFile } from 'node:child_process';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { readBundle } from './bundle.mjs';
import { journeys } from './journeys.mjs';
import { createPhone } from './phone.mjs';

const LONGEST_LIST = 10;
/** Each walk keeps about a core busy, and an app that has too little of one gives up on its backend. */
const SIDE_BY_SIDE = 4;
const compilers = { linux: 'linux64-bin', darwin: 'osx-bin', win32: 'win64-bin' };

const [folder] = process.argv.slice(2);
const bundle = readBundle(folder);
const failures = new Set();
const fail = (error) => failures.add(bundle.describe(error));
process.on('uncaughtException', fail);
process.on('unhandledRejection', fail);
// Here, since an error of this script itself leads past its last line.
process.on('exit', () => {
  for (const failure of [...failures].slice(0, LONGEST_LIST)) console.error(failure);
  if (failures.size > 0) process.exitCode = 1;
});

const run = promisify(execFile);
const compiler = join('node_modules/hermes-compiler/hermesc', compilers[process.platform], 'hermesc');
const compiled = run(compiler, ['-O0', '-w', '-emit-binary', '-out', join(folder, 'compiled'), bundle.file]).catch(
  fail,
);
const names = Object.keys(journeys).values();
async function walkOn() {
  for (const name of names)
    await run(process.execPath, ['--import', 'tsx', 'scripts/phone/walk.mjs', name, folder]).catch(
      ({ stdout, stderr }) => failures.add(`The journey "${name}" ended. ${stdout}${stderr}`),
    );
}
const walks = Array.from({ length: SIDE_BY_SIDE }, walkOn);

const phone = createPhone({ onError: fail });
phone.run(bundle.script);
const own = bundle.modules.filter(({ name }) => /^src\/.*\.tsx?$/.test(name));
if (own.length === 0) fail(new Error('The bundle has no module of the app'));
for (const { id } of own) phone.run(`__r(${id})`);

await Promise.all([compiled, ...walks]);
if (failures.size === 0) console.log(`Ran ${own.length} modules and walked ${Object.keys(journeys).length} journeys`);
process.exit();
