/** The whole icon set is large, and only names from the net need it. */
export const loadIconOfSet = () => import('./IconOfSet');
