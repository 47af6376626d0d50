/*
 * Turns the demands from useAppConfig into at most one visible modal, the maintenance screen or
 * the update dialog. Only the dismissal and the record of earlier demands are kept here;
 * everything else is derived on each render. A retry goes back through refetch, and its outcome
 * returns as new values from the hook.
 */
import { useEffect, useState } from 'react';
import { logger } from '@/core/logger';
import { later } from '../routing/later';
import { useBackButton } from '../routing/useBackButton';
import { useAppConfig } from './useAppConfig';

const MaintenanceScreen = later(() => import('./MaintenanceScreen'), 'MaintenanceScreen');
const UpdateModal = later(() => import('./UpdateModal'), 'UpdateModal');

/** What the remote configuration asks of everybody: to wait during maintenance, or to update. */
export function GlobalConfigModals() {
  const { isLoading, isMaintenance, isUpdateAvailable, isForceUpdate, updateData, ...config } = useAppConfig();
  const [isDismissed, setIsDismissed] = useState(false);

  // Maintenance outranks a forced update, and an optional update counts as no demand.
  const demand = isMaintenance ? 'maintenance' : isForceUpdate ? 'update' : null;
  const [demandBefore, setDemandBefore] = useState(demand);
  const [needsMaintenance, setNeedsMaintenance] = useState(isMaintenance);
  // State is set during render, so React renders again before showing anything; updating
  // demandBefore ends the loop. A new demand clears an earlier dismissal, so an update put off
  // before maintenance is offered again afterwards.
  if (demand !== demandBefore) {
    setDemandBefore(demand);
    if (demand) setIsDismissed(false);
    // Never set back to false: the screen stays mounted and is hidden through its visible prop.
    if (isMaintenance) setNeedsMaintenance(true);
  }

  // Dismissal counts only for an optional update.
  const showsUpdate = Boolean(updateData) && !isLoading && (isForceUpdate || (isUpdateAvailable && !isDismissed));
  useBlockedBackButton(isMaintenance || (showsUpdate && isForceUpdate));

  useEffect(() => {
    const state = { showMaintenance: isMaintenance, isLoading, isMaintenance, isUpdateAvailable };
    logger.debug('GlobalConfigModals', `visibility ${JSON.stringify(state)}`);
  }, [isLoading, isMaintenance, isUpdateAvailable]);

  return (
    <>
      {needsMaintenance && (
        <MaintenanceScreen
          visible={isMaintenance}
          message={config.maintenanceMessage}
          error={config.error}
          isRetrying={isLoading}
          onRetry={config.refetch}
        />
      )}
      {updateData && (
        <UpdateModal
          visible={showsUpdate}
          isForceUpdate={isForceUpdate}
          updateData={updateData}
          onClose={() => setIsDismissed(true)}
        />
      )}
    </>
  );
}

/** While it is on, the phone's back button neither navigates nor leaves the app. */
const useBlockedBackButton = (isBlocked: boolean): void => useBackButton(() => undefined, isBlocked);
