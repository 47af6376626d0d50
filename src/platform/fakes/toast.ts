/*
 * Collects the toasts shown and counts loads of the service, including those that find it missing.
 */
import type { Toast } from '../toast';

export type { Toast };
export const toasts: Toast[] = [];
export const toastService = { missing: false, loads: 0 };

export async function loadToastService() {
  toastService.loads += 1;
  return toastService.missing ? null : (toast: Toast) => void toasts.push(toast);
}
