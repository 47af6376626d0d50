const GALLERY_ROUTES = './src/gallery-routes';

/** With NOKA_GALLERY=1 the build holds the developers' gallery of interface pieces in place of the app's routes. */
module.exports = ({ config }) =>
  process.env.NOKA_GALLERY === '1'
    ? {
        ...config,
        name: `${config.name} gallery`,
        plugins: config.plugins.map((plugin) =>
          plugin[0] === 'expo-router' ? ['expo-router', { ...plugin[1], root: GALLERY_ROUTES }] : plugin,
        ),
      }
    : config;
