import { loadAppFonts } from '@/shell/theme/useAppFonts.web';

/** The bundler's own: fetches the script that `import()` would run. */
declare function __prefetchImport(module: string): void;

/** A page always shows a screen: its fonts and the script of the first tab come while the app itself is being set up. */
export function beforeFirstScreen(): void {
  void loadAppFonts();
  if (location.pathname === '/') __prefetchImport('@/catalog/ui/home/HomeScreen');
}
