/*
 * Renders AboutScreen for its route, through a dynamic import.
 */
import { later } from '@/shell/routing/later';

const AboutScreen = later(() => import('@/account/ui/AboutScreen'), 'AboutScreen');

export default function AboutRoute() {
  return <AboutScreen />;
}
