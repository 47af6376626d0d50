/** What Expo's modules and shared objects tell of. After expo-modules-core/common/cpp/EventEmitter.cpp. */
export class Emitter {
  #listeners = new Map();
  addListener(name, listener) {
    const listeners = this.#listeners.get(name) ?? new Set();
    this.#listeners.set(name, listeners.add(listener));
    return { remove: () => void listeners.delete(listener) };
  }
  removeListener(name, listener) {
    this.#listeners.get(name)?.delete(listener);
  }
  removeAllListeners(name) {
    this.#listeners.delete(name);
  }
  listenerCount(name) {
    return this.#listeners.get(name)?.size ?? 0;
  }
  emit(name, ...values) {
    for (const listener of [...(this.#listeners.get(name) ?? [])]) listener(...values);
  }
}

/** What lives on the phone as long as the script holds it. After expo-modules-core/common/cpp/SharedObject.cpp. */
export class SharedObject extends Emitter {
  release() {}
}
