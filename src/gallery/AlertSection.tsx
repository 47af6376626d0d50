/*
 * Sets off the app's momentary feedback on request: an error toast, an alert with two answers and
 * one haptic for each listed kind. It keeps no state, and the alert's answers carry no handler, so
 * neither of them signs anybody out.
 */
import { showErrorToast } from '@/core/showErrorToast';
import { showAlert } from '@/platform/alert';
import { MainButton } from '@/shell/kit/MainButton';
import { playHaptic, type HapticKind } from '@/shell/kit/haptics';

/**
 * Each kind is also the React key of its button, so it may stand here only once.
 */
const HAPTICS: HapticKind[] = ['tap', 'press', 'select', 'success', 'warning', 'error'];

export function AlertSection() {
  return (
    <>
      <MainButton kind="secondary" label="Error toast" onPress={() => showErrorToast('حذف کارت انجام نشد')} />
      <MainButton
        kind="secondary"
        label="Alert"
        onPress={() =>
          showAlert('خروج از حساب', 'کارت‌های ذخیره‌شده پیش از خروج فرستاده می‌شوند.', [
            { text: 'انصراف', style: 'cancel' },
            { text: 'خروج', style: 'destructive' },
          ])
        }
      />
      {HAPTICS.map((kind) => (
        <MainButton kind="secondary" key={kind} label={`Haptic: ${kind}`} onPress={() => playHaptic(kind)} />
      ))}
    </>
  );
}
