import type { Toast } from './toast';
import './dialogs.css';

const SHOWN_MS = 3_000;

/** The toast service of the browser build: a line that floats above the page for a moment. */
export async function loadToastService() {
  return (toast: Toast) => {
    const element = document.createElement('div');
    element.className = 'noka-toast';
    element.dataset.preset = toast.preset;
    element.dir = 'auto';
    element.setAttribute('role', 'status');
    element.textContent = toast.title;
    element.popover = 'manual';
    document.body.append(element);
    element.showPopover();
    setTimeout(() => element.remove(), SHOWN_MS);
  };
}
