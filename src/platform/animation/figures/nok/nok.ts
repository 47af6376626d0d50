import type { Figure } from '../figure';
import { NOK_ACTS } from './nokActs';
import { NOK_MOODS, type NokPose, type NokValues } from './nokFeelings';
import { NOK_GROUPS, NOK_REACH, nokMoves } from './nokMoves';
import { NOK_PASSAGE_MS, nokPose } from './nokPose';
import { NOK_LIVELY, nokShapes } from './nokShapes';

/** Nok, drawn from numbers: what stands in for his animation file. */
export const nok: Figure<NokValues, NokPose> = {
  artboard: 'Nok',
  stateMachine: 'Nok',
  width: 500,
  height: 800,
  groups: NOK_GROUPS,
  reach: NOK_REACH,
  start: {
    mood: 'idle',
    talking: false,
    headOnly: false,
    showPlatform: true,
    peek: 'off',
    think: 'off',
    charge: 100,
    lookX: 0,
    lookY: 0,
    pupilSize: 1,
    level: 1,
    petVariant: 0,
  },
  enums: { mood: NOK_MOODS, peek: ['off', 'left', 'right'], think: ['off', 'lens', 'dig', 'book'] },
  acts: NOK_ACTS,
  passage: NOK_PASSAGE_MS,
  // eyes open, head upright, and whatever flies about him in full view
  stillAt: 59_540,
  structure: ['headOnly', 'showPlatform', 'think'],
  lively: NOK_LIVELY,
  looks: [],
  pose: nokPose,
  moves: nokMoves,
  shapes: nokShapes,
};
