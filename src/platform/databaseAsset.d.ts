/**
 * Types the default export of an imported `.db` file as a number.
 */
declare module '*.db' {
  const asset: number;
  export default asset;
}
