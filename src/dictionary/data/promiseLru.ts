interface PromiseLru<T> {
  /** The cached result of `key`, also while it is pending, else that of `start`. */
  run(key: string, start: () => Promise<T>): Promise<T>;
  clear(): void;
}

/** Keeps the results used last. A failure is forgotten, and so is a result that `isWorthKeeping` turns down. */
export function createPromiseLru<T>(
  capacity: number,
  isWorthKeeping: (result: T) => boolean = () => true,
): PromiseLru<T> {
  const results = new Map<string, Promise<T>>();
  return {
    run(key, start) {
      const known = results.get(key);
      const result = known ?? start();
      results.delete(key);
      results.set(key, result);
      if (known) return known;

      if (results.size > capacity) results.delete(results.keys().next().value ?? '');
      const forget = () => {
        if (results.get(key) === result) results.delete(key);
      };
      result.then((value) => isWorthKeeping(value) || forget(), forget);
      return result;
    },
    clear: () => results.clear(),
  };
}
