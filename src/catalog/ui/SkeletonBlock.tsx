import { View } from 'react-native';

interface SkeletonBlockProps {
  height: number;
  width?: number | `${number}%`;
  borderRadius?: number;
  /** It stands on the placeholder of a picture, which has the tone of the other blocks. */
  isOnPicture?: boolean;
  className?: string;
}

/** A still block in the place of something that is being loaded. */
export const SkeletonBlock = ({
  height,
  width = '100%',
  borderRadius = 10,
  isOnPicture,
  className = '',
}: SkeletonBlockProps) => (
  <View
    className={`${isOnPicture ? 'bg-[#cbd5e1] dark:bg-[#1f3358]' : 'bg-[#e2e8f0] dark:bg-[#15243f]'} ${className}`}
    style={{ height, width, borderRadius }}
  />
);
