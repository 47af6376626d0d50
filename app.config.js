/** Builds for developers hold other pages in place of the app's routes: the gallery of interface pieces, or measurements. */
const otherRoutes = {
  gallery: process.env.NOKA_GALLERY === '1' && './src/gallery/routes',
  bench: process.env.NOKA_BENCH === '1' && './bench/routes',
};

/** Push messages need the settings file of their service, which is no part of this project. */
const googleServicesFile = process.env.GOOGLE_SERVICES_FILE;

module.exports = ({ config: ownConfig }) => {
  const config = { ...ownConfig, android: { ...ownConfig.android, ...(googleServicesFile && { googleServicesFile }) } };
  const [kind, root] = Object.entries(otherRoutes).find(([, folder]) => folder) ?? [];
  if (!root) return config;
  return {
    ...config,
    name: `${config.name} ${kind}`,
    plugins: config.plugins.map((plugin) =>
      plugin[0] === 'expo-router' ? ['expo-router', { ...plugin[1], root }] : plugin,
    ),
  };
};
