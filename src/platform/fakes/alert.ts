/*
 * Keeps alerts in a list instead of showing them, so that a test can read them and press their
 * buttons.
 */
import type { AlertButton } from '../alert';

export type { AlertButton };
export const alerts: { title: string; message?: string; buttons?: AlertButton[] }[] = [];

export const setAlertOkText = () => undefined;

export function showAlert(title: string, message?: string, buttons?: AlertButton[]) {
  alerts.push({ title, message, buttons });
}

/** Presses the button with this text on the newest alert. */
export function pressAlertButton(text: string) {
  // An answered alert stays the newest, so a second press runs `onPress` again.
  const button = alerts.at(-1)?.buttons?.find((candidate) => candidate.text === text);
  if (!button) throw new Error(`No alert button "${text}"`);
  button.onPress?.();
}
