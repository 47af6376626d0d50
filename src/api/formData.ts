import { type FilePart, openFilePart } from '@/platform/filePart';

type FormValue = string | number | boolean | FilePart | null | undefined;

/** A multipart form with the given fields in the given order; one without a value stays out. */
export async function formData<TName extends string>(
  values: { [name in TName]?: FormValue },
  names: TName[],
): Promise<FormData> {
  const form = new FormData();
  for (const name of names) {
    const value: FormValue = values[name];
    if (value === undefined || value === null) continue;
    form.append(name, typeof value === 'object' ? await openFilePart(value) : String(value));
  }
  return form;
}
