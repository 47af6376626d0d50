import { useState } from 'react';
import { View } from 'react-native';
import { NOK_LINES, NOK_SITUATIONS, type NokSituation } from '@/mascot/model/nokLines';
import { NokPeek } from '@/mascot/ui/NokPeek';
import { NokSpeechBubble } from '@/mascot/ui/NokSpeechBubble';
import { NokThinking } from '@/mascot/ui/NokThinking';
import { Choices } from './Choices';

/** Nok leaning in, looking for an answer, and all that he says. */
export function NokSpeechSection() {
  const [isVisible, setVisible] = useState(true);
  const [side, setSide] = useState<'left' | 'right' | 'auto'>('auto');
  const [situation, setSituation] = useState<NokSituation>('notStartedToday');
  const [tail, setTail] = useState<'down' | 'left' | 'right'>('down');
  const line = NOK_LINES[situation][0];
  return (
    <>
      <Choices label="peek" choices={[true, false]} chosen={isVisible} onChoose={setVisible} />
      <Choices label="side" choices={['auto', 'left', 'right']} chosen={side} onChoose={setSide} />
      <View style={{ minHeight: 180, marginHorizontal: -16 }}>
        <NokPeek
          visible={isVisible}
          side={side === 'auto' ? undefined : side}
          message="پیست! حالا توی یوتیوب و هر پلیری هم می‌تونم کنارت باشم."
          button={{ label: 'نشونم بده', onPress: () => undefined }}
          onClose={() => setVisible(false)}
        />
      </View>
      <View className="flex-row flex-wrap justify-center gap-6">
        {(['lens', 'dig', 'book'] as const).map((act) => (
          <NokThinking key={act} act={act} size={104} style={{ width: 112 }} />
        ))}
      </View>
      <Choices label="tail" choices={['down', 'left', 'right']} chosen={tail} onChoose={setTail} />
      <View className="h-16 justify-center">
        <NokSpeechBubble speech={line ? { key: line.id, text: line.text } : null} tail={tail} />
      </View>
      <Choices label="says" choices={NOK_SITUATIONS} chosen={situation} onChoose={setSituation} />
    </>
  );
}
