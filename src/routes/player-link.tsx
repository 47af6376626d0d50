import { useLocalSearchParams } from 'expo-router';
import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';
import { singleParam } from '@/shell/routing/params';

export default function PlayerLinkRoute() {
  const params = useLocalSearchParams();
  return (
    <NotBuiltScreen
      route="player-link"
      params={{ challenge: singleParam(params.challenge) ?? '', state: singleParam(params.state) ?? '' }}
    />
  );
}
