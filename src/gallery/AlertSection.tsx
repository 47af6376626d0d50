import { showErrorToast } from '@/core/showErrorToast';
import { showAlert } from '@/platform/alert';
import { GlassButton } from '@/shell/kit/GlassButton';
import { playHaptic, type HapticKind } from '@/shell/kit/haptics';

const HAPTICS: HapticKind[] = ['tap', 'press', 'select', 'success', 'warning', 'error'];
const LOOK = 'border border-noka-surface-outlineVariant';

export function AlertSection() {
  return (
    <>
      <GlassButton label="Error toast" onPress={() => showErrorToast('حذف کارت انجام نشد')} className={LOOK} />
      <GlassButton
        label="Alert"
        onPress={() =>
          showAlert('خروج از حساب', 'کارت‌های ذخیره‌شده پیش از خروج فرستاده می‌شوند.', [
            { text: 'انصراف', style: 'cancel' },
            { text: 'خروج', style: 'destructive' },
          ])
        }
        className={LOOK}
      />
      {HAPTICS.map((kind) => (
        <GlassButton key={kind} label={`Haptic: ${kind}`} onPress={() => playHaptic(kind)} className={LOOK} />
      ))}
    </>
  );
}
