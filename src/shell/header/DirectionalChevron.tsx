/*
 * Draws chevrons that follow the reading direction of the interface. The exported icons pass their
 * props on to one shared component and differ only in the side they ask for.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { useAppRtl } from '../direction/useAppRtl';

/** Points to where the reader came from. */
export const BackChevronIcon = (props: ChevronIconProps) => <DirectionalChevron {...props} pointsToStart />;

/** Points to where the reader goes. */
export const ForwardChevronIcon = (props: ChevronIconProps) => <DirectionalChevron {...props} pointsToStart={false} />;

interface ChevronIconProps {
  size?: number;
  color?: string;
  strokeWidth?: number;
}

function DirectionalChevron({
  pointsToStart,
  size = 18,
  color,
  strokeWidth = 2,
}: ChevronIconProps & { pointsToStart: boolean }) {
  // The start is the right side in Persian, so start with right to left gives the right chevron,
  // and so does end with left to right; the two mixed pairs give the left one.
  const Chevron = pointsToStart === useAppRtl() ? ChevronRight : ChevronLeft;
  return <Chevron size={size} color={color} strokeWidth={strokeWidth} />;
}
