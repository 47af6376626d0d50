import { onAppStateChange } from '@/platform/appState';
import { type NetworkState, onNetworkChange } from '@/platform/networkState';

/** A device that has not found out yet counts as online. */
export const isOnline = ({ isConnected, isInternetReachable }: NetworkState): boolean =>
  isConnected && isInternetReachable !== false;

/** Calls while somebody is signed in: now, whenever the network is back, and whenever the learner returns to the app. */
export function uploadOnReturn(isAuthenticated: () => boolean, upload: () => void, uploadFirst = upload): () => void {
  const stopNetwork = onNetworkChange((state) => {
    if (isOnline(state) && isAuthenticated()) upload();
  });
  const stopAppState = onAppStateChange((state) => {
    if (state === 'active' && isAuthenticated()) upload();
  });
  if (isAuthenticated()) uploadFirst();
  return () => {
    stopNetwork();
    stopAppState();
  };
}
