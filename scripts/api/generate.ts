// Writes the endpoint bindings, the shapes of the replies and the enumerations of src/api/ from operations.ts and
// shapes/ there and enumerations.ts here.
// Usage: npx tsx scripts/api/generate.ts [--check]
import { execFileSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { bindingFiles } from './bindingFiles';
import { enumerationFiles } from './enumerationFiles';
import { replyShapeFile } from './replyShapes';

/**
 * Relative, like the paths of the formatter and its configuration, so the script has to run from
 * the project's root.
 */
const target = 'src/api';
/**
 * Also the mark by which generatedFilesIn tells generated files from those written by hand. With
 * another text here, files made earlier would no longer be recognised, and those no longer wanted
 * would stay behind.
 */
const header = '// Made by scripts/api/generate.ts: change the tables it reads, not this file.';

const wanted = format(new Map([...bindingFiles(), replyShapeFile(), ...enumerationFiles()]));
const present = generatedFilesIn(target);
/**
 * A file that does not exist yet counts as changed, since the lookup gives undefined.
 */
const changed = [...wanted].filter(([name, text]) => present.get(name) !== text).map(([name]) => name);
/**
 * Generated files whose tag or enumeration has left the tables.
 */
const left = [...present.keys()].filter((name) => !wanted.has(name));

if (!process.argv.includes('--check')) {
  for (const name of left) rmSync(join(target, name));
  for (const name of changed) write(target, name, wanted.get(name) ?? '');
} else if (changed.length + left.length > 0) {
  console.error(`Not up to date in ${target}: ${[...changed, ...left].join(', ')}`);
  console.error('Run: npx tsx scripts/api/generate.ts');
  process.exitCode = 1;
}

/** The project's formatter works on files, so the texts go through a folder of their own. */
function format(files: Map<string, string>): Map<string, string> {
  const folder = mkdtempSync(join(tmpdir(), 'api-bindings-'));
  try {
    for (const [name, text] of files) write(folder, name, `${header}\n${text}`);
    // The folder lies outside the project, so the configuration has to be named. If the formatter
    // fails this throws, and the folder is still removed.
    execFileSync('node_modules/.bin/biome', ['format', '--write', '--config-path=biome.json', folder], {
      stdio: 'pipe',
    });
    return generatedFilesIn(folder);
  } finally {
    rmSync(folder, { recursive: true });
  }
}

function generatedFilesIn(folder: string): Map<string, string> {
  const files = new Map<string, string>();
  for (const name of readdirSync(folder, { recursive: true, encoding: 'utf8' })) {
    if (!name.endsWith('.ts')) continue;
    const text = readFileSync(join(folder, name), 'utf8');
    if (text.startsWith(header)) files.set(name, text);
  }
  return files;
}

function write(folder: string, name: string, text: string) {
  // Names may hold a folder, as in model/sortOrder.ts, which has to exist before the file is
  // written.
  mkdirSync(dirname(join(folder, name)), { recursive: true });
  writeFileSync(join(folder, name), text);
}
