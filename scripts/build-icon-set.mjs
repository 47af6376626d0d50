// Collects the outlines of the whole icon set in assets/icons/set.json, for icons that are named at run time: a fifth of
// the size of the package's own modules, and read in one go. Run it after an update of lucide-react-native.
// Usage: node scripts/build-icon-set.mjs [--check]
import { readFileSync, writeFileSync } from 'node:fs';

const SOURCE = 'node_modules/lucide-react-native/dist/esm';
const FILE = 'assets/icons/set.json';

/** Every icon has two more names, which the app derives from this one. */
const isPlain = (name) => !/^Lucide|Icon$/.test(name);

const set = {};
for (const line of readFileSync(`${SOURCE}/lucide-react-native.mjs`, 'utf8').split('\n')) {
  const [, exported, file] = /^export { (.+) } from '\.\/icons\/(.+)';$/.exec(line) ?? [];
  if (!file) continue;
  const [, data] = /const __iconData = ([^]+?);\nconst __iconNode/.exec(
    readFileSync(`${SOURCE}/icons/${file}`, 'utf8'),
  );
  const { node } = new Function(`return ${data}`)();
  const [name, ...others] = [...exported.matchAll(/default as (\w+)/g)].map(([, one]) => one).filter(isPlain);
  set[name] = node.map(([shape, { key: _key, ...attributes }]) => [shape, attributes]);
  for (const other of others) set[other] = name;
}
const text = `${JSON.stringify(set)}\n`;

if (!process.argv.includes('--check')) writeFileSync(FILE, text);
else if (readFileSync(FILE, 'utf8') !== text) {
  console.error(`${FILE} is not what the icon set says: run node scripts/build-icon-set.mjs`);
  process.exit(1);
}
