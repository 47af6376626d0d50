/** Tests run in Node, which knows no `import()` within them. Packages keep theirs: what they load so is for phones. */
const importByRequire = ({ template }) => ({
  visitor: {
    Import({ parentPath }, { filename, opts }) {
      if (filename.includes(opts.except)) return;
      const load = template.expression('Promise.resolve().then(() => require(%%file%%))');
      parentPath.replaceWith(load({ file: parentPath.node.arguments[0] }));
    },
  },
});

module.exports = (api) => {
  const isWeb = api.caller((caller) => caller?.platform === 'web');
  if (api.env('test'))
    return { presets: ['babel-preset-expo'], plugins: [[importByRequire, { except: 'node_modules' }]] };
  if (!isWeb) return { presets: ['babel-preset-expo'] };
  // Animations need their source as text only on a phone, where it is sent to another thread.
  return {
    presets: [['babel-preset-expo', { worklets: false, reanimated: false }]],
    plugins: [['react-native-worklets/plugin', { omitNativeOnlyData: true }]],
  };
};
