import { View } from 'react-native';

interface SkeletonBlockProps {
  height: number;
  width?: number | `${number}%`;
  borderRadius?: number;
  className?: string;
}

/** A still block in the place of something that is being loaded. */
export const SkeletonBlock = ({ height, width = '100%', borderRadius = 10, className = '' }: SkeletonBlockProps) => (
  <View className={`bg-[#e2e8f0] dark:bg-[#15243f] ${className}`} style={{ height, width, borderRadius }} />
);
