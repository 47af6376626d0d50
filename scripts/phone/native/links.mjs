/**
 * The links that Android knows of. It hands out the one that began the app's task at each start, for as long as the task
 * lives; `latest` came since, while the app did not run. After com/facebook/react/modules/intent/IntentModule.kt of React
 * Native, and ExpoLinkingModule.kt and LinkingReactActivityLifecycleListener.kt of expo-linking.
 */
export function createLinks({ first = null, latest = first }) {
  return {
    modules: {
      IntentAndroid: { getInitialURL: async () => first },
      ExpoLinking: { getLinkingURL: () => latest, clearInitialURL: () => void (latest = null) },
    },
    note: (link) => void (latest = link),
  };
}
