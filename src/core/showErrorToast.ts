import { loadToastService } from '@/platform/toast';

/** Asked for once: a device without the service stays without it for this run. */
let service: ReturnType<typeof loadToastService> | undefined;

/** Shows a passing error line where the device has toasts; a caller that must be heard shows its own error as well. */
export function showErrorToast(title: string): void {
  service ??= loadToastService();
  void service.then((toast) => toast?.({ title, preset: 'error', haptic: 'error' }));
}
