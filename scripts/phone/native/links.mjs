import { gradleProperties } from '../gradleProperties.mjs';

/**
 * The links that Android knows of. `first` is the one for which it has built the app's window; a window that is built anew
 * forgets it, see `withLinksOpenedOnce` in `app.config.js`. Where Android has ended the app in the background, it builds its
 * window as it was, and then hands it the link that was tapped: `next`. After com/facebook/react/modules/intent/IntentModule.kt
 * of React Native, and ExpoLinkingModule.kt and LinkingReactActivityLifecycleListener.kt of expo-linking.
 */
export function createLinks({ first = null, next = null }) {
  let latest = next && !losesNewIntents() ? next : first;
  return {
    modules: {
      IntentAndroid: { getInitialURL: async () => first },
      ExpoLinking: { getLinkingURL: () => latest, clearInitialURL: () => void (latest = null) },
    },
    note: (link) => void (latest = link),
    buildAnew: () => void (first = null),
  };
}

/**
 * Nobody hears of what a window is handed before the app is ready to load. After ReactActivityDelegateWrapper.kt of expo, and
 * build.gradle and UpdatesPackage.kt of expo-updates, which makes each start of a release wait unless it is told not to.
 */
const losesNewIntents = () => gradleProperties().EX_UPDATES_ANDROID_DELAY_LOAD_APP !== 'false';
