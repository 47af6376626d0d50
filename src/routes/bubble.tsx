/*
 * Renders BubbleScreen on platforms other than the web, through a dynamic import.
 */
import { later } from '@/shell/routing/later';

const BubbleScreen = later(() => import('@/bubble/ui/BubbleScreen'), 'BubbleScreen');

export default function BubbleRoute() {
  return <BubbleScreen />;
}
