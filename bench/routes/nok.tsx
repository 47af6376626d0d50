import { useLocalSearchParams } from 'expo-router';
import { useState, type ComponentType } from 'react';
import { Image, View } from 'react-native';
import { firstParam } from '@/core/routeParams';
import { Nok } from '@/mascot/ui/Nok';

const Head = () => <Nok size={40} view="head" />;
const Picture = () => <Image source={require('@assets/widget/fire/lit.png')} style={{ width: 40, height: 40 }} />;

/** The page of `npm run bench` with as many Noks as its address says, and room for more to be mounted. */
export default function NokBench() {
  const count = Number(firstParam(useLocalSearchParams().count) ?? 0);
  return (
    <View style={{ flex: 1, backgroundColor: '#0a1628' }}>
      {Array.from({ length: count }, (_, i) => (
        <Nok key={i} size={220} />
      ))}
      <Room name="mountHead" Thing={Head} />
      <Room name="mountPicture" Thing={Picture} />
    </View>
  );
}

/** Mounts one more thing with each call of a global function. */
function Room({ name, Thing }: { name: string; Thing: ComponentType }) {
  const [count, setCount] = useState(0);
  Object.assign(globalThis, { [name]: () => setCount(count + 1) });
  return (
    <View style={{ flexDirection: 'row', flexWrap: 'wrap' }}>
      {Array.from({ length: count }, (_, i) => (
        <Thing key={i} />
      ))}
    </View>
  );
}
