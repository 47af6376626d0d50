import { onAppStateChange } from '@/platform/appState';
import { onNetworkChange } from '@/platform/networkState';

/** Calls while somebody is signed in: now, whenever the network is back, and whenever the learner returns to the app. */
export function uploadOnReturn(isAuthenticated: () => boolean, upload: () => void, uploadFirst = upload): () => void {
  const stopNetwork = onNetworkChange(({ isConnected }) => {
    if (isConnected && isAuthenticated()) upload();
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
