export interface Toast {
  title: string;
  preset: 'error' | 'done';
  haptic: 'error' | 'success' | 'none';
}

type ToastService = (toast: Toast) => void;

/** The device's toast service, or null where the installed app has none. */
export async function loadToastService(): Promise<ToastService | null> {
  try {
    const { toast } = await import('burnt');
    return (options) => void toast(options);
  } catch {
    return null;
  }
}
