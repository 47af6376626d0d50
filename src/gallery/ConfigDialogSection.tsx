/*
 * Opens the maintenance screen and the update dialog by hand, each in two forms. Both stay mounted
 * and read one shared value, so at most one is visible at a time, and null closes either.
 */
import { useState } from 'react';
import { MaintenanceScreen } from '@/shell/config/MaintenanceScreen';
import { UpdateModal } from '@/shell/config/UpdateModal';
import { useAppRtl } from '@/shell/direction/useAppRtl';
import { MainButton } from '@/shell/kit/MainButton';

/**
 * In each list the last note is in the other language, so a line of the opposite writing direction
 * appears whichever list is chosen.
 */
const NOTES = {
  fa: ['مرور روان‌تر کارت‌ها، هم با صحنه و هم بدون آن', 'فیلم‌های تازه در صفحه‌ی خانه', 'Nok speaks a little less'],
  en: [
    'Smoother review sessions, with the scene and without it',
    'New films on the home page',
    'نوک کمی کمتر حرف می‌زند',
  ],
};

export function ConfigDialogSection() {
  // 'failed' shows the same screen as 'maintenance' with an error added, and 'forced' the same
  // dialog as 'optional' with isForceUpdate true.
  const [open, setOpen] = useState<'maintenance' | 'failed' | 'optional' | 'forced' | null>(null);
  const releaseNotes = useAppRtl() ? NOTES.fa : NOTES.en;
  // Retrying ends here too: nothing is fetched, the screen just closes.
  const close = () => setOpen(null);
  return (
    <>
      <MainButton kind="secondary" label="Maintenance" onPress={() => setOpen('maintenance')} />
      <MainButton kind="secondary" label="Maintenance after a failed retry" onPress={() => setOpen('failed')} />
      <MainButton kind="secondary" label="Update" onPress={() => setOpen('optional')} />
      <MainButton kind="secondary" label="Forced update" onPress={() => setOpen('forced')} />
      <MaintenanceScreen
        visible={open === 'maintenance' || open === 'failed'}
        message=""
        error={open === 'failed' ? new Error('App config HTTP 503') : null}
        isRetrying={false}
        onRetry={close}
      />
      <UpdateModal
        visible={open === 'optional' || open === 'forced'}
        isForceUpdate={open === 'forced'}
        updateData={{ releaseNotes, updateUrl: '' }}
        onClose={close}
      />
    </>
  );
}
