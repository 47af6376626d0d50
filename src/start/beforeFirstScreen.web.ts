import { loadAppFonts } from '@/shell/theme/useAppFonts.web';

/** A page always shows a screen: its fonts and the script of the first tab come while the app itself is being set up. */
export function beforeFirstScreen(): void {
  void loadAppFonts();
  if (location.pathname === '/') void import('@/catalog/ui/home/HomeScreen');
}
