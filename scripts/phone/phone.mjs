import { performance } from 'node:perf_hooks';
import vm from 'node:vm';
import { anything, createNativeModules } from './nativeModules.mjs';
import { createNativeScreen } from './nativeScreen.mjs';

class Emitter {
  addListener = () => ({ remove() {} });
  removeListener() {}
  removeAllListeners() {}
  emit() {}
  listenerCount = () => 0;
}

/** A phone that runs scripts in a world of their own, with what React Native finds there. Errors end in `onError`. */
export function createPhone(onError) {
  const screen = createNativeScreen();
  const nativeModule = createNativeModules();
  const allModules = new Proxy({}, { get: (_, name) => nativeModule(name) });
  const callable = new Map();

  nativeModule('ExceptionsManager').reportException = ({ message, stack, isFatal }) => {
    if (isFatal) onError({ message, stack: stack.map(({ lineNumber }) => `bundle:${lineNumber}`).join('\n') });
  };

  const world = vm.createContext({
    console: Object.fromEntries(Object.keys(console).map((name) => [name, () => undefined])),
    performance,
    TextEncoder,
    atob,
    btoa,
    queueMicrotask,
    setTimeout,
    clearTimeout,
    setInterval,
    clearInterval,
    requestAnimationFrame: (draw) => setTimeout(() => draw(performance.now()), 16),
    cancelAnimationFrame: clearTimeout,
    HermesInternal: { hasPromise: () => true },
    RN$Bridgeless: true,
    RN$registerCallableModule: (name, get) => callable.set(name, get),
    __turboModuleProxy: nativeModule,
    nativeModuleProxy: allModules,
    nativeFabricUIManager: screen.uiManager,
    __workletsModuleProxy: anything(),
    __reanimatedModuleProxy: anything(),
    expo: {
      modules: allModules,
      EventEmitter: Emitter,
      NativeModule: Emitter,
      SharedObject: Emitter,
      SharedRef: Emitter,
      getViewConfig: () => ({ validAttributes: {}, directEventTypes: {} }),
      uuidv4: () => crypto.randomUUID(),
    },
  });
  vm.runInContext('globalThis.global = globalThis', world);

  return {
    run: (script) => vm.runInContext(script, world, { filename: 'bundle' }),
    openApp: () =>
      callable.get('AppRegistry')?.().runApplication('main', { rootTag: 1, initialProps: {}, fabric: true }),
    texts: screen.texts,
  };
}
