import { View } from 'react-native';

interface ProgressBarProps {
  /** 0 to 1. */
  fraction: number;
  height: number;
  /** What a beginning shows at least. */
  leastWidth?: number;
  /** On a picture the track is light. */
  isOnPicture?: boolean;
}

/** Fills from the reading start. */
export function ProgressBar({ fraction, height, leastWidth = 0, isOnPicture = false }: ProgressBarProps) {
  const percent = Math.min(1, Math.max(0, fraction)) * 100;
  return (
    <View
      className={`overflow-hidden rounded-full ${isOnPicture ? 'bg-white/30' : 'bg-noka-text-secondary/20'}`}
      style={{ height }}
    >
      {percent > 0 && (
        <View className="h-full rounded-full bg-noka-primary" style={{ width: `${percent}%`, minWidth: leastWidth }} />
      )}
    </View>
  );
}
