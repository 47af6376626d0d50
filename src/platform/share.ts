import { Share } from 'react-native';

/** Opens the phone's share sheet for a text, and tells whether the learner shared it. Fails when there is none. */
export async function shareText(message: string): Promise<boolean> {
  const { action } = await Share.share({ message });
  return action === Share.sharedAction;
}
