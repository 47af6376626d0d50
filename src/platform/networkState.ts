import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';

export interface NetworkState {
  type: string;
  /** Whether another try is worth it. Only a request that fails tells that the backend is out of reach. */
  isConnected: boolean;
  /**
   * Null while the device has not found out yet. Android asks Google: where that can't be reached, this is false while
   * everything else works.
   */
  isInternetReachable: boolean | null;
}

/** What the device was last known to have. */
export const getNetworkState = (): Promise<NetworkState> => NetInfo.fetch().then(toNetworkState);

/** Asks the device anew. */
export const refreshNetworkState = (): Promise<NetworkState> => NetInfo.refresh().then(toNetworkState);

/** Tells the current state once and then each change; returns the stop function. */
export const onNetworkChange = (listener: (state: NetworkState) => void): (() => void) =>
  NetInfo.addEventListener((state) => listener(toNetworkState(state)));

const toNetworkState = (state: NetInfoState): NetworkState => ({
  type: state.type,
  isConnected: state.isConnected === true,
  isInternetReachable: state.isInternetReachable,
});
