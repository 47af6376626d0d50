/** The colour tokens. Style classes are named after their paths: `bg-noka-glass-dark`, `text-noka-primary`. */
export const Colors = {
  noka: {
    background: {
      dark: '#0a1628',
      light: '#F7F5F0',
    },
    glass: {
      dark: 'rgba(10, 22, 40, 0.68)',
      darkBorder: 'rgba(232, 220, 196, 0.16)',
      light: 'rgba(255, 255, 255, 0.5)',
      lightBorder: 'rgba(10, 22, 40, 0.22)',
    },
    primary: {
      DEFAULT: '#c9a962',
      glow: 'rgba(201, 169, 98, 0.34)',
      fixed: '#e8dcc4',
      dim: '#b7954e',
    },
    danger: {
      DEFAULT: '#E11D48',
      glass: 'rgba(225, 29, 72, 0.1)',
      container: '#4A1F2A',
      onContainer: '#FFD9DF',
    },
    text: {
      primary: {
        light: '#0a1628',
        dark: '#FFFFFF',
      },
      secondary: {
        light: '#4a5870',
        dark: '#b9c4d6',
      },
      // For words. On a light ground the primary colour is too pale to be read.
      gold: {
        light: '#7a5f22',
        dark: '#c9a962',
      },
      onPrimary: '#FFFFFF',
      onSecondary: '#0a1628',
      metaMutedDark: '#9fb0c8',
      onGlassSurfaceDark: '#c2cddd',
    },
    surface: {
      light: '#F7F5F0',
      dark: '#0a1628',
      containerLowest: {
        light: '#FFFFFF',
        dark: '#0a1628',
      },
      containerLow: {
        light: '#F3EFE5',
        dark: '#0f203b',
      },
      container: {
        light: '#EFE8DA',
        dark: '#142a4d',
      },
      containerHigh: {
        light: '#FFFFFF',
        dark: '#1a345d',
      },
      containerHighest: {
        light: '#FFFFFF',
        dark: '#21406f',
      },
      outlineVariant: {
        light: '#c9bea8',
        dark: '#2d4d7a',
      },
    },
    status: {
      success: '#2ED573',
      successGlass: 'rgba(46, 213, 115, 0.16)',
      warning: '#FFA502',
      warningGlass: 'rgba(255, 165, 2, 0.16)',
      info: '#58A6FF',
      infoGlass: 'rgba(88, 166, 255, 0.16)',
    },
    leitner: {
      hard: '#FF4757',
      medium: '#FFA502',
      easy: '#2ED573',
    },
    overlay: {
      onMedia: 'rgba(255, 255, 255, 0.75)',
      onMediaStrong: 'rgba(255, 255, 255, 0.85)',
      onMediaMuted: 'rgba(255, 255, 255, 0.7)',
      onMediaDim: 'rgba(255, 255, 255, 0.55)',
    },
    scrim: {
      blackTransparent: 'rgba(10, 22, 40, 0)',
      black20: 'rgba(10, 22, 40, 0.2)',
      black30: 'rgba(10, 22, 40, 0.3)',
      black55: 'rgba(10, 22, 40, 0.55)',
      black88: 'rgba(10, 22, 40, 0.88)',
      discoveryTop: 'rgba(10, 22, 40, 0.15)',
      discoveryMid: 'rgba(10, 22, 40, 0.75)',
      discoveryBottom: 'rgba(10, 22, 40, 0.92)',
    },
  },
} as const;
