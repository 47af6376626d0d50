const { CodeGenerator, withAndroidManifest, withGradleProperties, withMainActivity } = require('expo/config-plugins');

/** Builds for developers hold other pages in place of the app's routes: the gallery of interface pieces, or measurements. */
const otherRoutes = {
  gallery: process.env.NOKA_GALLERY === '1' && './src/gallery/routes',
  bench: process.env.NOKA_BENCH === '1' && './bench/routes',
};

/** Android refuses plain http unless the app asks for it. The development backend speaks nothing else. */
function withPlainHttp(config) {
  const addresses = Object.keys(process.env).filter((name) => name.startsWith('EXPO_PUBLIC_'));
  const isAsked = !process.env.EXPO_PUBLIC_API_URL || addresses.some((name) => /^http:/i.test(process.env[name]));
  return withAndroidManifest(config, (project) => {
    // Said either way: the project may have been made before, for another address.
    project.modResults.manifest.application[0].$['android:usesCleartextTraffic'] = String(isAsked);
    return project;
  });
}

/**
 * Android builds the app's window with the link or push message that once began its task, also when it has ended the app since,
 * or when the learner comes back by the list of recent apps. Only a tap opens something: any other window forgets it. Beside an
 * old message, expo-notifications would drop the one that was tapped now (`onNotificationResponseFromExtras`).
 */
function withLinksOpenedOnce(config) {
  const isFromRecents = 'intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY != 0';
  return withMainActivity(config, (project) => {
    const { contents } = CodeGenerator.mergeContents({
      src: project.modResults.contents,
      tag: 'links-opened-once',
      comment: '    //',
      anchor: /super\.onCreate\(/,
      offset: 0,
      newSrc: `    if (savedInstanceState != null || ${isFromRecents})
      intent.apply { data = null; replaceExtras(android.os.Bundle()) }`,
    });
    project.modResults.contents = contents;
    return project;
  });
}

/**
 * Where Android has ended the app in the background, it builds its window as it was, and at once hands it the link or message
 * that was tapped. Expo loses that while it waits for expo-updates: by default at each start of a release, also where updates
 * are switched off.
 */
function withNewIntents(config) {
  const key = 'EX_UPDATES_ANDROID_DELAY_LOAD_APP';
  return withGradleProperties(config, (project) => {
    const others = project.modResults.filter((line) => line.key !== key);
    project.modResults = [...others, { type: 'property', key, value: 'false' }];
    return project;
  });
}

module.exports = ({ config: ownConfig }) => {
  // Push messages need the settings file of their service, which is no part of this project.
  const android = { ...ownConfig.android, googleServicesFile: process.env.GOOGLE_SERVICES_FILE || undefined };
  const config = withNewIntents(withLinksOpenedOnce(withPlainHttp({ ...ownConfig, android })));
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
