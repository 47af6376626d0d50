import { DirectionalChevron, type ChevronIconProps } from './DirectionalChevron';

/** Points to where the reader goes. */
export const ForwardChevronIcon = (props: ChevronIconProps) => <DirectionalChevron {...props} pointsToStart={false} />;
