/*
 * Prints TypeScript source for the endpoints of the table, one text per tag. A GET operation goes
 * through read, which prints a request function, a query key, query options and a hook; any other
 * method goes through write, which prints a request function, mutation options and a hook. The
 * import lines come last, found by the words that the finished code contains, so names in the
 * templates and in MODULES must agree. The caller gets pairs of file name and text, and nothing is
 * written to disk here.
 */
import { capitalize, operationName } from './operationName';
import { type Operation, readOperations } from './readOperations';

/** One file of bindings for each tag of the table. */
export function bindingFiles(): [name: string, text: string][] {
  const { operations, typeSources } = readOperations();
  // A Set keeps the order of insertion, so files come in the order in which their tags first
  // appear in the table.
  const tags = [...new Set(operations.map(({ tag }) => tag))];
  return tags.map((tag) => {
    const code = operations
      .filter((operation) => operation.tag === tag)
      .map((operation) => (operation.method === 'GET' ? read(operation) : write(operation)))
      .join('\n\n');
    return [`${tag}.ts`, `${imports(code, typeSources)}\n\n${code}\n`];
  });
}

function read(operation: Operation): string {
  const { method, path, ids, params, reply } = operation;
  const name = operationName(method, path);
  const names = bindingNames(method, path);
  // The same arguments twice: given is how they are passed on, typed is how they are declared.
  // With the id of one path parameter and params of type P, given is id, params and typed is id:
  // PathValue, params?: P. The printed functions call one another by position, so both lists must
  // keep one order.
  const given = [...ids, ...(params ? ['params'] : [])];
  const typed = [...ids.map((id) => `${id}: PathValue`), ...(params ? [`params?: ${params}`] : [])];
  const settings = `settings?: ReadSettings<${reply}, TData>`;
  // The hook calls the options, which call the key and the request function. Without ids the last
  // argument of readOptions is left blank, and the comma before it is then a legal trailing comma.
  return `
/** ${method} ${path} */
export const ${name} = (${[...typed, 'signal?: AbortSignal'].join(', ')}) =>
  sendRequest('${method} ${path}', { ${given.join(', ')} }, { signal${reply === 'ArrayBuffer' ? ", responseType: 'arraybuffer'" : ''} });
export const ${names.queryKey} = (${typed.join(', ')}) =>
  replyKey<${reply}>(${[filledPath(operation), ...(params ? ['params'] : [])].join(', ')});
export const ${names.queryOptions} = <TData = ${reply}>(${[...typed, settings].join(', ')}) =>
  readOptions(
    ${names.queryKey}(${given.join(', ')}),
    (signal) => ${name}(${[...given, 'signal'].join(', ')}),
    settings,
    ${ids.length > 0 ? `[${ids.join(', ')}]` : ''}
  );
export const ${names.hook} = <TData = ${reply}>(${[...typed, settings, 'client?: QueryClient'].join(', ')}) =>
  useRead(${names.queryOptions}(${[...given, 'settings'].join(', ')}), client);`.trim();
}

function write(operation: Operation): string {
  const { method, path, ids, params, body, form, formFields } = operation;
  const name = operationName(method, path);
  const names = bindingNames(method, path);
  const data = body ?? form;
  // The required data stands before the optional params, because TypeScript allows no required
  // parameter after an optional one.
  const typed = [
    ...ids.map((id) => `${id}: PathValue`),
    ...(data ? [`data: ${data}`] : []),
    ...(params ? [`params?: ${params}`] : []),
  ];
  const given = [...ids, ...(data ? ['data'] : []), ...(params ? ['params'] : [])].join(', ');
  // What goes into the request differs from what the caller gives only for a form: fields file and
  // title print data: await formData(data, ['file', 'title']), which is why that function is
  // printed as async.
  const sent = [
    ...ids,
    ...(body ? ['data'] : []),
    ...(form ? [`data: await formData(data, ['${formFields.join("', '")}'])`] : []),
    ...(params ? ['params'] : []),
  ].join(', ');
  // With nothing to give this is empty, and the printed mutation function takes no parameter at
  // all.
  const variables = given && `{ ${given} }: { ${typed.join('; ')} }`;
  const canStop = method === 'POST';
  return `
/** ${method} ${path} */
export const ${name} = ${form ? 'async ' : ''}(${[...typed, ...(canStop ? ['signal?: AbortSignal'] : [])].join(', ')}) =>
  sendRequest('${method} ${path}', { ${sent} }${canStop ? ', { signal }' : ''});
export const ${names.mutationOptions} = mutationOptionsOf('${name}', (${variables}) => ${name}(${given}));
export const ${names.hook} = mutationHookOf(${names.mutationOptions});`.trim();
}

/** The names that a binding exports besides its request function. */
export function bindingNames(method: string, path: string) {
  // The method is part of the name, so GET /api/v1/home/feed gives getGetApiV1HomeFeedQueryKey and
  // useGetApiV1HomeFeed.
  const name = capitalize(operationName(method, path));
  return {
    queryKey: `get${name}QueryKey`,
    queryOptions: `get${name}QueryOptions`,
    mutationOptions: `get${name}MutationOptions`,
    hook: `use${name}`,
  };
}

/**
 * With ids, /films/{id} becomes a template tagged with path, holding /films/${id}; without ids it
 * is a plain quoted text.
 */
const filledPath = ({ path, ids }: Operation) =>
  ids.length > 0 ? `path\`${path.replaceAll('{', '${')}\`` : `'${path}'`;

/**
 * Written by module for reading, then turned round to lead from a name to its module. The word
 * type stays in the key, so that it can be printed, and is cut off for the search.
 */
const MODULES = new Map(
  Object.entries({
    '@tanstack/react-query': ['type QueryClient'],
    './bindings': [
      'mutationHookOf',
      'mutationOptionsOf',
      'path',
      'type PathValue',
      'readOptions',
      'type ReadSettings',
      'replyKey',
      'useRead',
    ],
    './formData': ['formData'],
    './sendRequest': ['sendRequest'],
  }).flatMap(([module, names]) => names.map((name) => [name, module])),
);

/** Import lines for the names that the code uses. */
function imports(code: string, typeSources: Map<string, string>): string {
  // The doc lines are dropped first, so that their words do not count as use. Whole words are
  // compared: replyKey does not bring in a shorter name inside it.
  const used = new Set(code.replace(/\/\*\*.*/g, '').match(/\w+/g));
  const types = [...typeSources].map(([name, module]) => [`type ${name}`, module] as const);
  const lines = new Map<string, string[]>();
  for (const [name, module] of [...MODULES, ...types]) {
    if (used.has(name.replace('type ', ''))) lines.set(module, [...(lines.get(module) ?? []), name]);
  }
  // The fixed locale keeps the order the same on each machine. A module that gives nothing but
  // types gets an import type line; in a mixed one each type keeps its own mark.
  return [...lines]
    .sort(([a], [b]) => rank(a) - rank(b) || a.localeCompare(b, 'en'))
    .map(([module, names]) =>
      names.every((name) => name.startsWith('type '))
        ? `import type { ${names.join(', ').replaceAll('type ', '')} } from '${module}';`
        : `import { ${names.join(', ')} } from '${module}';`,
    )
    .join('\n');
}

/** Packages, then the app's other folders, then this one. */
const rank = (module: string) => (module.startsWith('.') ? 2 : module.startsWith('@/') ? 1 : 0);
