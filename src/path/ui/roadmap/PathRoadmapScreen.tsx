/*
 * Picks between two views of a challenge once its detail has loaded, showing a spinner on the
 * themed background until then.
 */
import { useLocalSearchParams } from 'expo-router';
import { ActivityIndicator, View } from 'react-native';
import { singleParam } from '@/core/routeParams';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { useChallengeDetail } from '../../data/pathQueries';
import { LegacyRoadmap } from './LegacyRoadmap';
import { PathDayListView } from './PathDayListView';

/** The whole of a challenge: a map of its days, or the trail of its missions. */
export function PathRoadmapScreen() {
  const { background, gold } = usePathTheme();
  const params = useLocalSearchParams<{ challengeId?: string }>();
  // A route without the parameter gives an empty id, so the hook below still gets a string.
  const challengeId = singleParam(params.challengeId) ?? '';
  const { data: detail, isLoading } = useChallengeDetail(challengeId);
  if (isLoading) {
    return (
      <View className="flex-1 items-center justify-center" style={{ backgroundColor: background }}>
        <ActivityIndicator size="large" color={gold} />
      </View>
    );
  }
  // The key mounts the list anew for another challenge, so no local state is carried over.
  if (detail?.isDayModel) return <PathDayListView key={challengeId} challengeId={challengeId} detail={detail} />;
  // Also reached when loading ends without a detail.
  return <LegacyRoadmap />;
}
