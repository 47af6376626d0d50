import { BackHandler } from 'react-native';

/** Tells each press of the phone's back button; a listener that returns true keeps the press to itself. */
export function onBackButton(listener: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', listener);
  return () => subscription.remove();
}
