/**
 * The links that Android knows of: `first` is that of the app's window, and `latest` the last one that was tapped. A window
 * that is built anew forgets its own, see `withLinksOpenedOnce` in `app.config.js`. After
 * com/facebook/react/modules/intent/IntentModule.kt of React Native, and ExpoLinkingModule.kt and
 * LinkingReactActivityLifecycleListener.kt of expo-linking.
 */
export function createLinks({ first = null, latest = first }) {
  return {
    modules: {
      IntentAndroid: { getInitialURL: async () => first },
      ExpoLinking: { getLinkingURL: () => latest, clearInitialURL: () => void (latest = null) },
    },
    note: (link) => void (latest = link),
    buildAnew: () => void (first = null),
  };
}
