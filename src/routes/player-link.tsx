import { useLocalSearchParams } from 'expo-router';
import { PlayerLinkScreen } from '@/account/ui/PlayerLinkScreen';
import { singleParam } from '@/shell/routing/params';

export default function PlayerLinkRoute() {
  const { challenge, state } = useLocalSearchParams();
  return <PlayerLinkScreen challenge={singleParam(challenge)} state={singleParam(state)} />;
}
