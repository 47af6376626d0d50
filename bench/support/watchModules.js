// In a page, before its scripts: notes each module when it runs, and the one that asked for it first, up to the first text.
const modulesRun = [];
let define;
let asking = null;

Object.defineProperty(globalThis, '__d', {
  get: () => define,
  set(original) {
    define = (factory, id, needs) => original(watch(factory, id), id, needs);
  },
});

const watch =
  (factory, id) =>
  (global, load, loadDefault, loadAll, ...rest) => {
    modulesRun.push({ id, askedBy: asking });
    const inItsName =
      (original) =>
      (...args) => {
        const before = asking;
        asking = id;
        try {
          return original(...args);
        } finally {
          asking = before;
        }
      };
    const [one, itsDefault, all] = [load, loadDefault, loadAll].map(inItsName);
    factory(global, Object.assign(one, load, { importDefault: itsDefault, importAll: all }), itsDefault, all, ...rest);
  };

new MutationObserver((_, observer) => {
  if (!document.body?.innerText.trim()) return;
  globalThis.modulesBeforeText = [...modulesRun];
  observer.disconnect();
}).observe(document, { childList: true, subtree: true });
