import { onAppStateChange } from '@/platform/appState';
import { onNetworkChange } from '@/platform/networkState';
import { useAuthStore } from '../session/authStore';

/**
 * Calls while somebody is signed in: now or with the sign-in, whenever the network is back, and whenever the learner
 * returns to the app.
 */
export function uploadOnReturn(isAuthenticated: () => boolean, upload: () => void, uploadFirst = upload): () => void {
  const stopNetwork = onNetworkChange(({ isConnected }) => {
    if (isConnected && isAuthenticated()) upload();
  });
  const stopAppState = onAppStateChange((state) => {
    if (state === 'active' && isAuthenticated()) upload();
  });
  // What could not be sent before a sign-out has waited for this.
  const stopSession = useAuthStore.subscribe((now, before) => {
    if (now.isAuthenticated && !before.isAuthenticated) uploadFirst();
  });
  if (isAuthenticated()) uploadFirst();
  return () => {
    stopNetwork();
    stopAppState();
    stopSession();
  };
}

/**
 * Calls when what has failed for want of a network is worth another try: at any later news of a network that is there. It
 * may have been there all the time and led nowhere.
 */
export function onNetworkReturn(tryAgain: () => void): () => void {
  let isNews = false; // what is told first is how things stand
  return onNetworkChange(({ isConnected }) => {
    if (isNews && isConnected) tryAgain();
    isNews = true;
  });
}
