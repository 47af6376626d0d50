/*
 * Draws progress bars at 0, 1, 40 and 100 percent with a least width of 8, then one styled for a
 * picture.
 */
import { View } from 'react-native';
import { ProgressBar } from '@/shell/kit/ProgressBar';

export function ProgressSection() {
  return (
    <>
      {[0, 0.01, 0.4, 1].map((fraction) => (
        <ProgressBar key={fraction} fraction={fraction} height={8} leastWidth={8} />
      ))}
      <View className="bg-[#1c3a5e] p-4">
        <ProgressBar fraction={0.4} height={4} isOnPicture />
      </View>
    </>
  );
}
