const { readFileSync } = require('node:fs');
const { join, relative, sep } = require('node:path');

const src = join(__dirname, '..', '..', 'src');
const startFile = 'shell/start/features.ts';

/**
 * A module runs when something of it is first used. One that registers itself with another must therefore be imported
 * at start, or the app would not know of it until the learner opens its screen.
 * @type {import('eslint').Rule.RuleModule}
 */
module.exports = {
  meta: { type: 'problem', schema: [] },
  create(context) {
    return {
      'Program > ExpressionStatement > CallExpression[callee.name=/^register[A-Z]/]'(node) {
        const path = relative(src, context.filename).split(sep).join('/');
        if (path.startsWith('../') || /\.test\.tsx?$/.test(path)) return;
        const address = `'@/${path.replace(/(\.web)?\.tsx?$/, '')}'`;
        if (readFileSync(join(src, startFile), 'utf8').includes(address)) return;
        context.report({ node, message: `This runs at start only when ${startFile} has: import ${address};` });
      },
    };
  },
};
