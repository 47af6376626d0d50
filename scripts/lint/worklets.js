/**
 * On a phone a worklet gets what it uses from outside at the beginning of its body. What its parameters default to is
 * worked out before, when none of it is there.
 * @type {import('eslint').Rule.RuleModule}
 */
module.exports = {
  meta: { type: 'problem', schema: [] },
  create(context) {
    const { sourceCode } = context;
    const check = (node) => {
      if (node.body.type !== 'BlockStatement' || node.params.length === 0) return;
      if (!node.body.body.some(({ directive }) => directive === 'worklet')) return;
      const bodyStart = node.body.range[0];
      for (const { identifier, resolved, isTypeReference } of sourceCode.getScope(node.body).through) {
        const isOutside = resolved?.defs.length > 0 && !isTypeReference;
        if (isOutside && identifier.range[0] >= node.params[0].range[0] && identifier.range[0] < bodyStart)
          context.report({
            node: identifier,
            message: 'Not there yet on a phone: read it in the body of the worklet.',
          });
      }
    };
    return { FunctionDeclaration: check, FunctionExpression: check, ArrowFunctionExpression: check };
  },
};
