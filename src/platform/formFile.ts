import { File } from 'expo-file-system';

export interface FormFile {
  /** The file's local address. */
  uri: string;
  name: string;
  type: string;
}

/** Adds a file to a form. Its content is read when the form is sent. */
export async function appendFile(form: FormData, part: string, file: FormFile): Promise<void> {
  const content = new File(file.uri);
  // The phone's request routine takes any part that names itself and gives its bytes.
  const filePart = { name: file.name, type: file.type, bytes: () => content.bytes() };
  form.append(part, filePart as unknown as Blob);
}
