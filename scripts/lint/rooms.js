/**
 * An ESLint rule that holds the folders of src/ to their order. Whatever names another module
 * (import, re-export, `import()`, `require`) goes through `check`, which turns the target into a
 * path below src/. `place` splits both ends into folder and room, and the table of rules then
 * compares them. One import can draw several reports, since no rule stops the next.
 */
const { dirname, join, relative, sep } = require('node:path');

const src = join(__dirname, '..', '..', 'src');
/** From the ground up: a folder imports those below it. What is not named here is a feature, and features import each other. */
const floors = ['platform', 'core', 'api', 'shell', 'a feature', 'gallery', 'start', 'routes'];
/**
 * A folder that is not listed, such as leitner, gets the place of 'a feature', 4. Two features are
 * thus equal, and neither lies above the other.
 */
const floorOf = (folder) => (floors.includes(folder) ? floors.indexOf(folder) : floors.indexOf('a feature'));
const drawingFolders = ['shell/header', 'shell/kit', 'shell/tabs'];
const impurePackages = /^(react|expo|@react-native|@expo|@tanstack|@gorhom|@shopify|zustand|burnt|node:)/;

/** Which files may import which: each rule answers with its objection, or with nothing. */
const rules = [
  (from, to, typeOnly) =>
    from.room === 'model' &&
    to.room !== 'model' &&
    to.folder !== 'core' &&
    !(typeOnly && to.folder === 'api') &&
    'model/ holds pure rules: it imports only model/, core, and types of api.',
  (from, to) =>
    from.room === 'data' &&
    (to.room === 'ui' || to.folder === 'routes' || drawingFolders.some((folder) => to.path.startsWith(`${folder}/`))) &&
    'data/ imports nothing that draws.',
  (from, to) =>
    to.folder !== '..' &&
    floorOf(to.folder) > floorOf(from.folder) &&
    `${from.folder}/ lies under ${to.folder}/ and does not know it: let the caller hand in what is needed.`,
];

/** @type {import('eslint').Rule.RuleModule} */
module.exports = {
  meta: { type: 'problem', schema: [] },
  create(context) {
    const from = place(relative(src, context.filename));
    if (from.folder === '..') return {};

    function check(source, typeOnly = false) {
      // An export without `from` has no source, and `require(name)` has no fixed text: neither can
      // be judged.
      if (typeof source?.value !== 'string') return;
      const target = source.value;
      // Both spellings end as a path below src/, and null stands for a package. From
      // leitner/ui/Card.tsx, '../data/useWords' becomes leitner/data/useWords.
      const inside = target.startsWith('@/')
        ? target.slice(2)
        : target.startsWith('.')
          ? relative(src, join(dirname(context.filename), target))
          : null;
      if (inside === null) {
        if (from.room === 'model' && impurePackages.test(target))
          context.report({ node: source, message: 'model/ holds pure rules: no React, no I/O.' });
        return;
      }
      const to = place(inside);
      // A target outside src/ begins with '..' and may be relative, since the alias can't be used
      // to name its folder.
      if (target.startsWith('.') && to.folder !== from.folder && to.folder !== '..')
        context.report({ node: source, message: 'Import from another folder by the alias @/.' });
      if (target.startsWith('@/') && to.folder === from.folder)
        context.report({ node: source, message: `Import within ${from.folder}/ by a relative path.` });
      for (const rule of rules) {
        const message = rule(from, to, typeOnly);
        if (message) context.report({ node: source, message });
      }
    }

    return {
      ImportDeclaration: (node) => check(node.source, node.importKind === 'type'),
      ExportNamedDeclaration: (node) => check(node.source, node.exportKind === 'type'),
      ExportAllDeclaration: (node) => check(node.source, node.exportKind === 'type'),
      ImportExpression: (node) => check(node.source),
      'CallExpression[callee.name="require"]': (node) => check(node.arguments[0]),
    };
  },
};

/** The top folder of a path below src/, and which of a feature's three rooms it lies in, if any. */
function place(path) {
  // The first part is the folder and the last is the file, so a room is sought only between them:
  // leitner/model/schedule.ts has the room model, core/model.ts has none.
  const parts = path.split(sep);
  return {
    path: parts.join('/'),
    folder: parts[0],
    room: parts.slice(1, -1).find((part) => /^(model|data|ui)$/.test(part)),
  };
}
