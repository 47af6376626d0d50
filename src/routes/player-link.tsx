import { useLocalSearchParams } from 'expo-router';
import { singleParam } from '@/shell/routing/params';
import { later } from '@/shell/routing/later';

const PlayerLinkScreen = later(() => import('@/account/ui/PlayerLinkScreen'), 'PlayerLinkScreen');

export default function PlayerLinkRoute() {
  const { challenge, state } = useLocalSearchParams();
  return <PlayerLinkScreen challenge={singleParam(challenge)} state={singleParam(state)} />;
}
