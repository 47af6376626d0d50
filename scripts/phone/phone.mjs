import { performance } from 'node:perf_hooks';
import vm from 'node:vm';
import { Emitter, SharedObject } from './native/emitter.mjs';
import { createFonts } from './native/fonts.mjs';
import { createLinks } from './native/links.mjs';
import { anything, createNativeModules } from './native/modules.mjs';
import { createNetwork } from './native/network.mjs';
import { scheduler } from './native/scheduler.mjs';
import { createQuestions } from './native/questions.mjs';
import { createScreen } from './native/screen.mjs';
import { createSpeech } from './native/speech.mjs';
import { createVideo } from './native/video.mjs';
import { createWindow } from './native/window.mjs';
import { createUiThread } from './native/worklets.mjs';

/** The events of native views that the app listens to; the names stand in each view's own module. */
const VIEW_EVENTS = ['onLoad', 'onError', 'onDisplay', 'onFirstFrameRender'];
const viewConfig = {
  validAttributes: Object.fromEntries(VIEW_EVENTS.map((name) => [name, true])),
  directEventTypes: Object.fromEntries(VIEW_EVENTS.map((name) => [`top${name.slice(2)}`, { registrationName: name }])),
};

/**
 * A phone that runs the app in a world of its own, with what React Native finds there. `secrets` and `stored` lie in its
 * two stores, `tapped` is the notification that starts the app, `links` are those that Android knows of, `hasNetwork` and
 * `hasGoogle` say what can be reached at first, and `hasScreenReader` is a setting of the phone. What would end the app, and
 * what an error boundary catches, goes to `onError`.
 */
export function createPhone({
  backend,
  secrets = {},
  stored = {},
  tapped = null,
  links = {},
  hasNetwork = true,
  hasGoogle = true,
  hasScreenReader = false,
  onError,
}) {
  const logged = [];
  const widgets = [];
  const requests = [];
  const systemLinks = createLinks(links);
  const toasts = [];
  const tokenAnswers = [];
  const world = vm.createContext({});
  const copyIn = (value) => vm.runInContext(`(${JSON.stringify(value)})`, world);
  const fonts = createFonts(onError);
  const screen = createScreen({ newObject: vm.runInContext('() => ({})', world), copyIn, drawText: fonts.draw });
  const questions = createQuestions((state) => emit('appStateDidChange', { app_state: state }));
  const network = createNetwork({
    backend,
    requests,
    isThere: hasNetwork,
    emit: (name, event) => emit(name, copyIn(event)),
  });
  const speech = createSpeech();
  const video = createVideo(() => screen.ofType(/ExpoVideo/));
  const window = createWindow((name, event) => emit(name, event));
  const nativeModule = createNativeModules(copyIn, {
    ...screen.modules,
    ...systemLinks.modules,
    ...questions.modules,
    ...network.modules,
    ExpoFontLoader: fonts.module,
    ExpoSpeech: speech.module,
    ExpoNavigationBar: window.module,
    ExpoVideo: video.module,
    WorkletsModule: { installTurboModule: () => uiThread.install(), start: () => uiThread.start() },
    ToastAndroid: { showWithGravityAndOffset: (text) => void toasts.push(text) },
    ExpoSecureStore: {
      getValueWithKeyAsync: async (key) => secrets[key] ?? null,
      getValueWithKeySync: (key) => secrets[key] ?? null,
      setValueWithKeyAsync: async (value, key) => void (secrets[key] = value),
      setValueWithKeySync: (value, key) => void (secrets[key] = value),
      deleteValueWithKeyAsync: async (key) => void delete secrets[key],
    },
    ExpoNotificationsEmitter: { getLastNotificationResponse: () => tapped && copyIn(responseTo(tapped)) },
    // After expo-notifications/android/src/main/java/expo/modules/notifications/tokens/PushTokenModule.kt.
    ExpoPushTokenManager: {
      async getDevicePushTokenAsync() {
        tokenAnswers.push(hasGoogle);
        if (!hasGoogle) throw new Error('Fetching the token failed: SERVICE_NOT_AVAILABLE');
        return 'token-of-the-phone';
      },
    },
    // After react-native/ReactAndroid: AccessibilityInfoModule.kt.
    AccessibilityInfo: { isTouchExplorationEnabled: (tell) => tell(hasScreenReader) },
    AndroidWidget: { drawWidgetById: (picture, name) => void widgets.push({ picture, name }) },
    ExceptionsManager: {
      reportException({ message, stack }) {
        if (message.startsWith('console.')) return; // what the app logs
        onError({ message, stack: stack.map(({ lineNumber }) => `bundle:${lineNumber}`).join('\n') });
      },
    },
  });
  const records = nativeModule('RNC_AsyncSQLiteDBStorage');
  records.multiSet(Object.entries(stored), () => undefined);
  const allModules = new Proxy({}, { get: (_, name) => nativeModule(name) });
  const callable = new Map();
  const emit = (name, event) => callable.get('RCTDeviceEventEmitter')().emit(name, event);

  Object.assign(world, {
    console: {
      ...Object.fromEntries(Object.keys(console).map((name) => [name, () => undefined])),
      error: (...values) => void logged.push(values.map((value) => value?.message ?? String(value)).join(' ')),
    },
    ...{ performance, TextEncoder, atob, btoa, queueMicrotask, setTimeout, clearTimeout, setInterval, clearInterval },
    requestAnimationFrame: (draw) => setTimeout(() => draw(performance.now()), 16),
    cancelAnimationFrame: clearTimeout,
    nativeRuntimeScheduler: scheduler,
    HermesInternal: { hasPromise: () => true },
    RN$Bridgeless: true,
    RN$registerCallableModule: (name, get) => callable.set(name, get),
    __turboModuleProxy: nativeModule,
    nativeModuleProxy: allModules,
    nativeFabricUIManager: Object.setPrototypeOf(screen.uiManager, anything()),
    expo: {
      modules: allModules,
      EventEmitter: Emitter,
      NativeModule: Emitter,
      SharedObject,
      SharedRef: SharedObject,
      getViewConfig: () => viewConfig,
      uuidv4: () => crypto.randomUUID(),
    },
  });
  vm.runInContext('globalThis.global = globalThis', world);
  const uiThread = createUiThread({ script: world, ...screen, copyIn, onError });
  screen.onGesture((tag, action, event) => {
    const name = event.oldState === undefined ? 'onGestureHandlerEvent' : 'onGestureHandlerStateChange';
    if (action === 1) uiThread.send(tag, name, event);
    else emit(name, event);
  });

  /** Each activity draws the app into a place of its own. */
  let activity = 1;
  const openApp = () =>
    callable.get('AppRegistry')().runApplication('main', { rootTag: activity, initialProps: {}, fabric: true });

  return {
    ...screen,
    question: questions.question,
    answer: questions.answer,
    /** What the engine has pronounced. */
    said: speech.said,
    toasts,
    hasLightBar: window.hasLightBar,
    keepsScreenOn: video.keepsScreenOn,
    loadedSeconds: video.loadedSeconds,
    openKeyboard: window.openKeyboard,
    closeKeyboard: window.closeKeyboard,
    /** What the app has asked the backend for, as "GET /api/…". */
    requests,
    /** The errors that the app has logged. */
    logged,
    /** The pictures of widgets that the home screen was given. */
    widgets,
    onAnimated: uiThread.onAnimated,
    run: (script) => vm.runInContext(script, world, { filename: 'bundle' }),
    openApp,
    /** A setting of the phone, which the app is told of. */
    switchScreenReader(isOn) {
      hasScreenReader = isOn;
      emit('touchExplorationDidChange', isOn);
    },
    /** Whether Google had a push token for the app, each time that it was asked for. */
    tokenAnswers,
    /** The phone finds a network on which Google can be reached. */
    reachGoogle() {
      hasGoogle = true;
      emit(
        'netInfo.networkStatusDidChange',
        copyIn({ type: 'vpn', isConnected: true, isInternetReachable: true, details: {} }),
      );
    },
    /** The system ends what is on the screen and builds it anew, while the app's scripts live on. */
    rebuildActivity() {
      world.RN$stopSurface(activity);
      speech.shutDown();
      window.open();
      systemLinks.buildAnew();
      activity += 10;
      openApp();
    },
    /** What the system has the app do without opening it. */
    runTask: (name, data) => callable.get('AppRegistry')().startHeadlessTask(1, name, copyIn(data)),
    switchNetwork: network.switchTo,
    openLink(path) {
      const url = `vuzozez://${path}`;
      systemLinks.note(url);
      emit('url', { url });
    },
    /** What the app has stored, by its keys. */
    readStored() {
      let stored;
      records.getAllKeys((_, keys) => records.multiGet(keys, (_error, pairs) => (stored = Object.fromEntries(pairs))));
      return stored;
    },
  };
}

/** After expo-notifications/android/src/main/java/expo/modules/notifications/notifications/NotificationSerializer.java. */
const responseTo = ({ identifier, trigger, data }) => ({
  actionIdentifier: 'expo.modules.notifications.actions.DEFAULT',
  notification: { date: Date.now(), request: { identifier, trigger, content: { title: 'Noka', body: '', data } } },
});
