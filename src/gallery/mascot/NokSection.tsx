import { useRef, useState, useSyncExternalStore } from 'react';
import { Pressable, View } from 'react-native';
import { getAnimationLog, subscribeAnimationLog } from '@/core/animation/animationLog';
import type { NokHandle, NokMood, NokTrigger } from '@/mascot/model/nokMood';
import { Nok } from '@/mascot/ui/Nok';
import { NokSpeechBubble } from '@/mascot/ui/NokSpeechBubble';
import { useNokPetting } from '@/mascot/ui/useNokPetting';
import type { NokSpeech } from '@/mascot/ui/useTypedText';
import { AppText } from '@/shell/kit/AppText';
import { Choices } from './Choices';

export const MOODS: NokMood[] = [
  'idle',
  'happy',
  'hello',
  'explaining',
  'wink',
  'love',
  'victory',
  'laugh',
  'cool',
  'thinking',
  'surprised',
  'confused',
  'worried',
  'sad',
  'longing',
  'sulk',
  'angry',
  'sleepy',
];
const TRIGGERS: NokTrigger[] = [
  'pet',
  'spin',
  'dizzy',
  'pout',
  'poke',
  'oops',
  'recharge',
  'bootUp',
  'levelUp',
  'showOff',
  'hint',
  'gag',
];
const LOOKS = { ahead: [0, 0], left: [-1, 0], right: [1, 0], up: [0, -1], down: [0, 1] } as const;
const START = {
  mood: 'idle' as NokMood,
  view: 'full' as 'full' | 'head' | 'body',
  think: 'off' as 'off' | 'lens' | 'dig' | 'book',
  peek: 'off' as 'off' | 'left' | 'right',
  look: 'ahead' as keyof typeof LOOKS,
  charge: 100,
  level: 1,
  pupilSize: 1,
  talking: false,
  paused: false,
  size: 260,
};

/** Nok with everything that a screen can tell him. He takes taps like on the learner's screens. */
export function NokSection() {
  const nok = useRef<NokHandle>(null);
  const [speech, setSpeech] = useState<NokSpeech | null>(null);
  const [isSpeaking, setSpeaking] = useState(false);
  const [state, setState] = useState(START);
  const { onPet, tickled } = useNokPetting(nok, (text) => setSpeech({ key: `${Date.now()}`, text }));
  const log = useSyncExternalStore(subscribeAnimationLog, getAnimationLog);
  const set = (change: Partial<typeof START>) => setState((before) => ({ ...before, ...change }));
  const { look, mood, talking, ...inputs } = state;
  const [lookX, lookY] = LOOKS[look];

  return (
    <>
      <View className="items-center">
        <View className="h-20 justify-end self-stretch pb-4">
          <NokSpeechBubble speech={speech} onTalkingChange={setSpeaking} onDone={() => setSpeech(null)} />
        </View>
        <Pressable testID="nok" onPress={onPet}>
          <Nok
            ref={nok}
            {...inputs}
            mood={tickled ? 'laugh' : mood}
            talking={talking || isSpeaking}
            lookX={lookX}
            lookY={lookY}
          />
        </Pressable>
      </View>
      <Choices label="mood" choices={MOODS} chosen={mood} onChoose={(choice) => set({ mood: choice })} />
      <Choices label="trigger" choices={TRIGGERS} onChoose={(choice) => nok.current?.fire(choice)} />
      <Choices label="pet" choices={[0, 1, 2]} onChoose={(choice) => nok.current?.pet(choice)} />
      <Choices label="view" choices={['full', 'head', 'body']} chosen={state.view} onChoose={(view) => set({ view })} />
      <Choices
        label="think"
        choices={['off', 'lens', 'dig', 'book']}
        chosen={state.think}
        onChoose={(think) => set({ think })}
      />
      <Choices label="peek" choices={['off', 'left', 'right']} chosen={state.peek} onChoose={(peek) => set({ peek })} />
      <Choices
        label="look"
        choices={['ahead', 'left', 'right', 'up', 'down']}
        chosen={look}
        onChoose={(choice) => set({ look: choice })}
      />
      <Choices
        label="charge"
        choices={[0, 10, 35, 60, 100]}
        chosen={state.charge}
        onChoose={(charge) => set({ charge })}
      />
      <Choices label="level" choices={[1, 2, 3, 4, 5]} chosen={state.level} onChoose={(level) => set({ level })} />
      <Choices
        label="pupils"
        choices={[0.5, 1, 1.6]}
        chosen={state.pupilSize}
        onChoose={(pupilSize) => set({ pupilSize })}
      />
      <Choices
        label="talking"
        choices={[false, true]}
        chosen={talking}
        onChoose={(choice) => set({ talking: choice })}
      />
      <Choices label="paused" choices={[false, true]} chosen={state.paused} onChoose={(paused) => set({ paused })} />
      <Choices
        label="size"
        choices={[24, 32, 40, 64, 120, 260]}
        chosen={state.size}
        onChoose={(size) => set({ size })}
      />
      <View style={{ direction: 'ltr' }}>
        {log.map((entry) => (
          <AppText key={entry} className="text-[11px] text-noka-text-secondary">
            {entry}
          </AppText>
        ))}
      </View>
    </>
  );
}
