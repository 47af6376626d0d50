/*
 * Shows a card with Nok, a line of text and, after a gain, the amount gained. `charge` and
 * `lastGain` together pick the line and the mood, while an effect fires `recharge` on Nok's handle
 * when a gain arrives and the charge is full.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { faContentText } from '@/core/text/textStyles';
import type { NokHandle } from '@/mascot/model/nokMood';
import { useAppInteger } from '@/shell/i18n/useAppInteger';
import { AppText } from '@/shell/kit/AppText';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { pickMissionLine } from '../../model/missionLines';
import { MISSION_CHARGE_FULL } from '../../model/missionRules';
import { PathNoteCard } from '../kit/PathNote';
import { ChargedNok } from './NokBattery';

/** What a practice gave Nok; `key` tells one gain from the next. */
export interface ChargeGain {
  key: number;
  amount: number;
}

interface PathNokChargeNoteProps {
  charge: number;
  lastGain: ChargeGain | null;
  seed: string;
}

/** Practice gives Nok back the strength for hints. */
export function PathNokChargeNote({ charge, lastGain, seed }: PathNokChargeNoteProps) {
  const theme = usePathTheme();
  const number = useAppInteger();
  const nok = useRef<NokHandle>(null);
  const isFull = charge >= MISSION_CHARGE_FULL;
  // As an effect event it reads the latest `isFull` without being a dependency, so a change of
  // charge alone fires nothing.
  const celebrate = useEffectEvent(() => {
    if (isFull) nok.current?.fire('recharge');
  });
  // Compares `lastGain` by identity and not by `key`: a new object with the same values would run
  // it again.
  useEffect(() => {
    if (lastGain) celebrate();
  }, [lastGain]);

  // A full charge wins over a gain, though the amount still shows. The gain's key in the seed lets
  // equal amounts draw different lines.
  const line = isFull
    ? pickMissionLine('chargeFull', seed)
    : lastGain
      ? pickMissionLine('chargeGain', `${seed}|${lastGain.key}`)
      : pickMissionLine('chargeHint', seed);
  return (
    <PathNoteCard isGold={lastGain !== null}>
      <ChargedNok ref={nok} mood={isFull || lastGain ? 'happy' : 'explaining'} charge={charge} />
      <AppText
        className="flex-1 text-[13px] font-medium leading-5"
        style={[faContentText, { color: theme.textPrimary }]}
      >
        {line.text}
      </AppText>
      {lastGain && (
        <AppText className="text-[14px] font-extrabold" style={{ color: theme.gold }}>
          {`+${number(lastGain.amount)}⚡`}
        </AppText>
      )}
    </PathNoteCard>
  );
}
