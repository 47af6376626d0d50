import { Redirect } from 'expo-router';

/** An address outside the route table leads to the tabs. */
export default function UnknownRoute() {
  return <Redirect href="/(tabs)" />;
}
