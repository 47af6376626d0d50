/** What Nok can feel. */
export type NokMood =
  | 'idle'
  | 'happy'
  | 'sad'
  | 'victory'
  | 'love'
  | 'sleepy'
  | 'thinking'
  | 'wink'
  | 'surprised'
  | 'laugh'
  | 'cool'
  | 'confused'
  | 'explaining'
  | 'sulk'
  | 'longing'
  | 'angry'
  | 'hello'
  | 'worried';

/** What Nok can do once. */
export type NokTrigger =
  'pet' | 'spin' | 'recharge' | 'bootUp' | 'dizzy' | 'pout' | 'oops' | 'poke' | 'levelUp' | 'showOff' | 'hint' | 'gag';

/** The side of the screen he leans in from. */
export type NokPeekSide = 'off' | 'left' | 'right';

/** What he is busy with while the learner waits. */
export type NokThinkAct = 'lens' | 'dig' | 'book';

/** How screens direct a placed Nok. */
export interface NokHandle {
  fire(trigger: NokTrigger): void;
  pet(variant?: number): void;
}
