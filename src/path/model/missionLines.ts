import type { NokMood } from '@/mascot/model/nokMood';
import lines from './missionLines.json';

/** A situation of a mission that Nok has something to say about. */
export type MissionBeat = keyof typeof lines;

interface MissionLine {
  title?: string;
  text: string;
}

export const MISSION_NOK_LINES: Record<MissionBeat, MissionLine[]> = lines;

/** What Nok says: always the same for the same seed. The numbers in `fill` are written as the learner reads them. */
export function pickMissionLine(
  beat: MissionBeat,
  seed: string | number,
  fill: { score?: number | string; count?: number | string } = {},
): MissionLine {
  const choices = MISSION_NOK_LINES[beat];
  const { title, text = '' } = choices[hashOf(`${beat}|${seed}`) % choices.length] ?? {};
  const filled = (line: string) =>
    line.replace('{score}', String(fill.score ?? '')).replace('{count}', String(fill.count ?? ''));
  return { ...(title !== undefined && { title: filled(title) }), text: filled(text) };
}

/** FNV-1a, 32 bits. */
function hashOf(text: string): number {
  let hash = 2166136261;
  for (let at = 0; at < text.length; at++) hash = Math.imul(hash ^ text.charCodeAt(at), 16777619);
  return hash >>> 0;
}

export function preResultBeat(score: number): { beat: MissionBeat; mood: NokMood } {
  if (score >= 100) return { beat: 'prePerfect', mood: 'cool' };
  if (score >= 80) return { beat: 'preHigh', mood: 'happy' };
  if (score >= 50) return { beat: 'preMid', mood: 'wink' };
  return score > 0 ? { beat: 'preLow', mood: 'thinking' } : { beat: 'preZero', mood: 'explaining' };
}

export function streakBeat(days: number): MissionBeat {
  if (days >= 7) return 'streakLong';
  return days >= 2 ? 'streakBuilding' : 'streakFirst';
}
