import { BubbleScreen } from '@/bubble/ui/BubbleScreen';

export default BubbleScreen;
