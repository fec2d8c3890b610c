import type { FormFile } from './formFile';

export type { FormFile };

/** Adds a file to a form. A browser takes the content itself, so it is read here. */
export async function appendFile(form: FormData, part: string, file: FormFile): Promise<void> {
  const content = await (await fetch(file.uri)).blob();
  form.append(part, new File([content], file.name, { type: file.type }));
}
