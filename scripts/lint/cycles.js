const { readdirSync, readFileSync } = require('node:fs');
const { dirname, join, relative } = require('node:path');

const src = join(__dirname, '..', '..', 'src');
const code = /\.tsx?$/;
/** An import that is there at run time: `import type` vanishes, and so do braces that hold types only. */
const runtimeImport = /^(?:import|export)\s(?!type\s)([^'";]*?\sfrom\s+)?['"]([@.][^'"]*)['"]/gm;
const typesOnly = /^\{(\s*type\s[^,}]+,?)+\s*\}\s+from\s+$/;

let graph;

/**
 * Finds imports that lead back to their own file. The whole tree is read once per run, by pattern: import/no-cycle
 * parses it for the same answer, which takes longer than all other rules together.
 * @type {import('eslint').Rule.RuleModule}
 */
module.exports = {
  meta: { type: 'problem', schema: [] },
  create(context) {
    const file = moduleOf(relative(src, context.filename));
    graph ??= onlyCyclic(readGraph());
    if (!graph.has(file)) return {};
    const check = ({ source }) => {
      const target = source && resolve(file, source.value);
      const way = target && graph.get(file).has(target) && findWay(target, file);
      if (way) context.report({ node: source, message: `Import cycle: ${[file, ...way].join(' > ')}` });
    };
    return { ImportDeclaration: check, ExportNamedDeclaration: check, ExportAllDeclaration: check };
  },
};

/** Platform siblings (`player.ts`, `player.web.ts`) count as one module. */
const moduleOf = (path) => path.replace(code, '').replace(/\.(web|android|native)$/, '');

function resolve(from, target) {
  if (target.startsWith('@/')) return moduleOf(target.slice(2));
  return target.startsWith('.') ? moduleOf(join(dirname(from), target)) : null;
}

function readGraph() {
  const read = new Map();
  for (const path of readdirSync(src, { recursive: true })) {
    if (!code.test(path) || path.endsWith('.d.ts')) continue;
    const file = moduleOf(path);
    const targets = read.get(file) ?? new Set();
    read.set(file, targets);
    for (const [, names = '', target] of readFileSync(join(src, path), 'utf8').matchAll(runtimeImport))
      if (!typesOnly.test(names)) targets.add(resolve(file, target));
    targets.delete(file);
  }
  return read;
}

/** Drops what imports nothing that is left, again and again: what remains lies on a cycle or leads to one. */
function onlyCyclic(modules) {
  for (let before = -1; before !== modules.size; ) {
    before = modules.size;
    for (const [file, targets] of modules) {
      for (const target of targets) if (!modules.has(target)) targets.delete(target);
      if (targets.size === 0) modules.delete(file);
    }
  }
  return modules;
}

function findWay(from, to) {
  const ways = [[from]];
  const seen = new Set([from]);
  for (const way of ways) {
    if (way.at(-1) === to) return way;
    for (const next of graph.get(way.at(-1)) ?? []) {
      if (seen.has(next)) continue;
      seen.add(next);
      ways.push([...way, next]);
    }
  }
  return null;
}
