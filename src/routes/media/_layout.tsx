/*
 * Stacks the media routes and hides the stack's own header.
 */
import { Stack } from 'expo-router';

export default function MediaStackLayout() {
  return <Stack screenOptions={{ headerShown: false }} />;
}
