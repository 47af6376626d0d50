/** In tests, what the app imports with `import()` is there at once, like on a phone. */
const importAtOnce = ({ template }) => ({
  visitor: {
    Import({ parentPath }, { filename, opts }) {
      if (filename.includes(opts.except)) return;
      const load = template.expression(
        '((part) => Object.assign(Promise.resolve(part), { _result: part }))(require(%%file%%))',
      );
      parentPath.replaceWith(load({ file: parentPath.node.arguments[0] }));
    },
  },
});

module.exports = (api) => {
  const isWeb = api.caller((caller) => caller?.platform === 'web');
  if (api.env('test')) return { presets: ['babel-preset-expo'], plugins: [[importAtOnce, { except: 'node_modules' }]] };
  if (!isWeb) return { presets: ['babel-preset-expo'] };
  // Animations need their source as text only on a phone, where it is sent to another thread.
  return {
    presets: [['babel-preset-expo', { worklets: false, reanimated: false }]],
    plugins: [['react-native-worklets/plugin', { omitNativeOnlyData: true }]],
  };
};
