import { useLocalSearchParams } from 'expo-router';
import { singleParam } from '@/core/routeParams';
import { later } from '@/shell/routing/later';

const PlayerLinkScreen = later(() => import('@/account/ui/PlayerLinkScreen'), 'PlayerLinkScreen');

export default function PlayerLinkRoute() {
  const { challenge, state } = useLocalSearchParams();
  // A new request of the player app is asked about anew, also while the last one is still on the screen.
  const key = `${challenge} ${state}`;
  return <PlayerLinkScreen key={key} challenge={singleParam(challenge)} state={singleParam(state)} />;
}
