import { Emitter } from './emitter.mjs';

/** A wifi that leads to the backend while `isThere` says so. `emit` tells the app of it, `requests` lists what was asked. */
export function createNetwork({ backend, requests, isThere, emit }) {
  /**
   * After @react-native-community/netinfo/android: NetworkCallbackConnectivityReceiver.java. An ordinary day in Iran: Android
   * does not count the internet as reachable while Google's test page doesn't answer.
   */
  const state = () => ({
    type: isThere ? 'wifi' : 'none',
    isConnected: isThere,
    isInternetReachable: false,
    details: {},
  });
  return {
    modules: {
      RNCNetInfo: { getCurrentState: async () => state() },
      ExpoFetchModule: requestsTo(backend, requests, () => isThere),
    },
    switchTo(isOn) {
      isThere = isOn;
      emit('netInfo.networkStatusDidChange', state());
    },
  };
}

/**
 * The requests of expo/fetch, which all go to the backend, whatever address the app was built for.
 * After expo/android/src/main/java/expo/modules/fetch: NativeRequest.kt, NativeResponse.kt.
 */
function requestsTo(backend, requests, isConnected) {
  class NativeResponse extends Emitter {
    #head;
    #body = [];
    #isStreaming = false;
    #hasEnded = false;
    #finish;
    #whole = new Promise((resolve) => (this.#finish = resolve));

    get _rawHeaders() {
      return this.#head ? [...this.#head.headers] : [];
    }
    get status() {
      return this.#head?.status ?? -1;
    }
    get statusText() {
      return this.#head?.statusText ?? '';
    }
    get url() {
      return this.#head?.url ?? '';
    }
    get redirected() {
      return false;
    }

    async text() {
      await this.#whole;
      return Buffer.concat(this.#body).toString('utf8');
    }
    async arrayBuffer() {
      await this.#whole;
      return new Uint8Array(Buffer.concat(this.#body)).buffer;
    }
    async startStreaming() {
      const arrived = new Uint8Array(Buffer.concat(this.#body.splice(0)));
      if (this.#hasEnded) return arrived;
      this.#isStreaming = true;
      this.emit('didReceiveResponseData', arrived);
      return null;
    }
    async cancelStreaming() {}

    /** An answer that breaks off counts as a whole one, unless it is read piece by piece. */
    async take(answer) {
      this.#head = answer;
      try {
        for await (const piece of answer.body ?? []) {
          if (this.#isStreaming) this.emit('didReceiveResponseData', new Uint8Array(piece));
          else this.#body.push(piece);
        }
        if (this.#isStreaming) this.emit('didComplete');
      } catch (error) {
        if (this.#isStreaming) this.emit('didFailWithError', error.message);
      }
      this.#hasEnded = true;
      this.#finish();
      this.emit('readyForJSFinalization');
    }
  }

  class NativeRequest {
    #stop = new AbortController();
    constructor(response) {
      this.response = response;
    }
    async start(url, { method, headers }, body) {
      if (!isConnected()) throw new Error('Unable to resolve host');
      const { pathname, search } = new URL(url);
      requests.push(`${method} ${pathname}`);
      const request = { method, headers, body: body && Buffer.from(body), signal: this.#stop.signal };
      void this.response.take(await fetch(backend + pathname + search, request));
    }
    cancel() {
      this.#stop.abort();
    }
  }
  return { NativeRequest, NativeResponse };
}
