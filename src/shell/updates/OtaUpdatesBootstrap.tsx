/*
 * Turns the update service's state into analytics events and draws nothing. The launch facts go
 * out first, because effects run in the order they are written; then each state is passed to one
 * reporter.
 */
import { useEffect, useState } from 'react';
import {
  EMERGENCY_LAUNCH_REASON,
  IS_EMBEDDED_LAUNCH,
  IS_EMERGENCY_LAUNCH,
  IS_UPDATES_ENABLED,
  UPDATE_CREATED_AT,
  UPDATE_ID,
} from '@/core/buildFacts';
import { useUpdateState } from '@/platform/updates';
import { createOtaReporter } from './createOtaReporter';
import { otaAnalytics } from './otaAnalytics';

export const OtaUpdatesBootstrap = () => (IS_UPDATES_ENABLED ? <UpdateReports /> : null);

function UpdateReports() {
  const state = useUpdateState();
  // The reporter remembers what it has sent, so one instance must last as long as the component; a
  // new one at each render would repeat events.
  const [report] = useState(createOtaReporter);
  useEffect(reportLaunch, []);
  useEffect(() => report(state), [report, state]);
  return null;
}

/** Goes out at every start on a downloaded bundle, not only at its first. */
function reportLaunch(): void {
  if (IS_EMERGENCY_LAUNCH) otaAnalytics.emergencyLaunch({ reason: EMERGENCY_LAUNCH_REASON });
  if (!IS_EMBEDDED_LAUNCH) otaAnalytics.updateApplied({ updateId: UPDATE_ID, createdAt: UPDATE_CREATED_AT });
}
