/*
 * Each call builds its own modal `dialog` element and leaves nothing behind when it closes. Button
 * clicks and the browser's cancel request both end in `close`, which removes the element before
 * the handler runs, so a handler may show the next alert.
 */
import type { AlertButton } from './alert';
import './dialogs.css';

let okText = 'OK';

export function setAlertOkText(text: string): void {
  okText = text;
}

/** The system alert of the browser build: a modal dialog above everything else on the page. */
export function showAlert(title: string, message?: string, buttons: AlertButton[] = [{ text: okText }]): void {
  const dialog = document.createElement('dialog');
  dialog.className = 'noka-alert';
  dialog.setAttribute('role', 'alertdialog');
  dialog.setAttribute('aria-label', title);
  dialog.append(line('h2', title), ...(message ? [line('p', message)] : []));

  const row = document.createElement('div');
  const close = (pressed?: AlertButton) => {
    dialog.close();
    dialog.remove();
    pressed?.onPress?.();
  };
  for (const button of buttons) {
    const element = line('button', button.text);
    element.dataset.kind = button.style ?? 'default';
    element.addEventListener('click', () => close(button));
    row.append(element);
  }
  dialog.append(row);
  dialog.addEventListener('cancel', (event) => {
    // Left to itself the browser would close the dialog but leave its element on the page and call
    // no handler.
    event.preventDefault();
    // Escape presses the only button. Among several it presses the one styled `cancel`; without
    // such a button the alert closes and no handler runs.
    close(buttons.length === 1 ? buttons[0] : buttons.find((button) => button.style === 'cancel'));
  });
  document.body.append(dialog);
  dialog.showModal();
}

function line(tag: 'h2' | 'p' | 'button', text: string) {
  const element = document.createElement(tag);
  element.dir = 'auto';
  element.textContent = text;
  return element;
}
