import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';

export interface NetworkState {
  type: string;
  isConnected: boolean;
  /** Null while the device has not found out yet. */
  isInternetReachable: boolean | null;
}

export const getNetworkState = (): Promise<NetworkState> => NetInfo.fetch().then(toNetworkState);

/** Tells the current state once and then each change; returns the stop function. */
export const onNetworkChange = (listener: (state: NetworkState) => void): (() => void) =>
  NetInfo.addEventListener((state) => listener(toNetworkState(state)));

const toNetworkState = (state: NetInfoState): NetworkState => ({
  type: state.type,
  isConnected: state.isConnected === true,
  isInternetReachable: state.isInternetReachable,
});
