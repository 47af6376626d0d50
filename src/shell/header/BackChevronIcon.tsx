import { DirectionalChevron, type ChevronIconProps } from './DirectionalChevron';

/** Points to where the reader came from. */
export const BackChevronIcon = (props: ChevronIconProps) => <DirectionalChevron {...props} pointsToStart />;
