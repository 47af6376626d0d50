/**
 * Types the default export of an imported `.riv` file as a number.
 */
declare module '*.riv' {
  const asset: number;
  export default asset;
}
