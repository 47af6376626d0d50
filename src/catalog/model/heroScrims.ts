// The gradients that blend a large picture into the page below it and into the header above.

type Stops<T> = readonly [T, T, ...T[]];

const PAGE = { light: '#F7F5F0', dark: '#0a1628' };

export const POSTER_BOTTOM_SCRIM_LOCATIONS: Stops<number> = [0, 0.75, 0.92, 1];
export const HERO_TOP_SCRIM_LOCATIONS: Stops<number> = [0, 0.45, 1];

export const posterBottomScrimColors = (isLight: boolean): Stops<string> =>
  isLight
    ? ['rgba(247, 245, 240, 0)', 'rgba(247, 245, 240, 0.05)', 'rgba(247, 245, 240, 0.6)', PAGE.light]
    : ['rgba(10, 22, 40, 0)', 'rgba(10, 22, 40, 0.05)', 'rgba(10, 22, 40, 0.6)', PAGE.dark];

/** For the placeholder of such a picture. */
export const skeletonHeroBottomScrimColors = (isLight: boolean): Stops<string> =>
  isLight
    ? ['rgba(226, 232, 240, 0)', 'rgba(226, 232, 240, 0.2)', 'rgba(247, 245, 240, 0.92)', PAGE.light]
    : ['rgba(15, 23, 42, 0)', 'rgba(15, 23, 42, 0.35)', 'rgba(10, 22, 40, 0.88)', PAGE.dark];

export const heroTopScrimColors = (isLight: boolean): Stops<string> =>
  isLight
    ? ['rgba(247, 245, 240, 0.92)', 'rgba(247, 245, 240, 0.35)', 'rgba(247, 245, 240, 0)']
    : ['rgba(10, 22, 40, 0.85)', 'rgba(10, 22, 40, 0.4)', 'rgba(10, 22, 40, 0)'];

/** For a hero with something above it: its upper edge comes out of the page. */
export const heroEdgeColors = (isLight: boolean): Stops<string> =>
  isLight ? [PAGE.light, 'rgba(247, 245, 240, 0)'] : [PAGE.dark, 'rgba(10, 22, 40, 0)'];

/** How far the darker band under the screen's header reaches down. */
export const heroTopScrimBandHeight = (heroHeight: number, safeTop: number): number =>
  Math.round(Math.max(safeTop + 72, heroHeight * 0.28));

/** The texts stand where the picture has hardly faded yet: they bring their own ground. */
export const HERO_TEXT_GROUND_LOCATIONS: Stops<number> = [0, 0.45, 1];
export const heroTextGround = (isLight: boolean): Stops<string> =>
  isLight
    ? ['rgba(247, 245, 240, 0)', 'rgba(247, 245, 240, 0.78)', PAGE.light]
    : ['rgba(10, 22, 40, 0)', 'rgba(10, 22, 40, 0.72)', PAGE.dark];
