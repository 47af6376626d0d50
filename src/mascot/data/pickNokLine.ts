import { NOK_LINES, type NokLine, type NokSituation } from '../model/nokLines';
import { useNokMemory } from './useNokMemory';

type LineValues = Partial<Record<'name' | 'count' | 'title', string | null>>;

interface PickedNokLine extends NokLine {
  situation: NokSituation;
}

/**
 * One of the situation's lines with its values filled in, not the same twice in a row. A line that needs a value that
 * is not there is left out; when none is left there is nothing to say.
 */
export function pickNokLine(
  situation: NokSituation,
  values: LineValues = {},
  random: () => number = Math.random,
): PickedNokLine | null {
  const { lastLineId, patch } = useNokMemory.getState();
  const usable = NOK_LINES[situation].flatMap(({ id, text }) => {
    const filled = fill(text, values);
    return filled === null ? [] : [{ id, text: filled, situation }];
  });
  const fresh = usable.length > 1 ? usable.filter(({ id }) => id !== lastLineId[situation]) : usable;
  const line = fresh[Math.floor(random() * fresh.length)] ?? fresh[0];
  if (!line) return null;
  patch({ lastLineId: { ...lastLineId, [situation]: line.id } });
  return line;
}

function fill(text: string, values: LineValues): string | null {
  let isComplete = true;
  const filled = text.replace(/\{(name|count|title)\}/g, (_place, key: keyof LineValues) => {
    const value = values[key]?.trim();
    if (!value) isComplete = false;
    return value ?? '';
  });
  return isComplete ? filled : null;
}
