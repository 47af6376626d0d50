import { Text } from 'react-native';
import { openForMeasuring } from '@/dictionary/data/measurements';

/** The page of `npm run bench` that lays the dictionaries open to measurements. */
export default function DictionaryBench() {
  Object.assign(globalThis, { openForMeasuring });
  return <Text>ready</Text>;
}
