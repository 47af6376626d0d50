import { enumerations } from './enumerations';

/** One file for each enumeration, so that a screen loads only those it reads. */
export function enumerationFiles(): [name: string, text: string][] {
  return Object.entries(enumerations).map(([name, values]) => {
    const members = values.map((value) => `${/^\w+$/.test(value) ? value : `'${value}'`}: '${value}',`).join('\n');
    const file = `model/${name.charAt(0).toLowerCase()}${name.slice(1)}.ts`;
    return [
      file,
      `export const ${name} = {\n${members}\n} as const;\nexport type ${name} = (typeof ${name})[keyof typeof ${name}];\n`,
    ];
  });
}
