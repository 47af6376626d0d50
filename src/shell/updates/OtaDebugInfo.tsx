/*
 * Lists facts about the running build in a card, with a button that copies them as 'label: value'
 * lines. The rows are read once at mount, so the screen and the clipboard hold the same snapshot.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { writeClipboard } from '@/platform/clipboard';
import { AppText } from '../kit/AppText';
import { Card } from '../kit/Card';
import { MainButton } from '../kit/MainButton';
import { otaDebugRows } from './otaDebugRows';

const COPIED_MS = 1_500;

/** Facts about the running build, for whoever helps a learner; the labels stay English. */
export function OtaDebugInfo() {
  const [rows] = useState(otaDebugRows);
  /** Counts the presses since the button last read "Copy". */
  const [copies, setCopies] = useState(0);

  // Each press changes the count, which cancels the old timer and starts a full one: after presses
  // at 0 and 1,000 ms the label turns back at 2,500. A plain flag would not change at the second
  // press, and the label would turn back at 1,500.
  useEffect(() => {
    if (copies === 0) return;
    const timer = setTimeout(() => setCopies(0), COPIED_MS);
    return () => clearTimeout(timer);
  }, [copies]);

  const copy = () =>
    writeClipboard(rows.map(([label, value]) => `${label}: ${value}`).join('\n')).then(
      () => setCopies((count) => count + 1),
      () => undefined,
    );

  return (
    <Card className="w-full">
      {rows.map(([label, value]) => (
        <View key={label} className="flex-row justify-between gap-4">
          <AppText className="text-xs text-noka-text-secondary">{label}</AppText>
          <AppText selectable className="shrink text-end text-xs text-noka-text-primary">
            {value}
          </AppText>
        </View>
      ))}
      <MainButton kind="secondary" label={copies > 0 ? 'Copied' : 'Copy'} onPress={copy} style={{ marginTop: 8 }} />
    </Card>
  );
}
