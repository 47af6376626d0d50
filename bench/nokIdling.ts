import { idleLoad, withNoks } from './support/nokPages';

/** A disc of Nok's size that the browser moves without end: the least that anything alive can cost. */
function addDot(): void {
  const dot = document.createElement('div');
  dot.style.cssText = 'position:fixed;top:0;width:220px;height:220px;border-radius:50%;background:#22c7b8';
  document.body.append(dot);
  dot.animate(
    { transform: ['none', 'translateY(4px)'] },
    { duration: 1600, iterations: Infinity, direction: 'alternate' },
  );
}

export const name = 'processor time of one Nok idling, at most 5 % of a core, against a plain disc that moves';
export const unit = '%';
export const goal = 2;
export const rounds = 3;
export const baseline = () =>
  withNoks(0, async (page) => {
    await page.evaluate(addDot);
    return idleLoad(page);
  });
export const subject = () => withNoks(1, idleLoad);
