/**
 * Imports between the folders of src/ point one way:
 * platform <- state, server, offline <- ui <- features <- app,
 * and a feature never reaches into another feature's screens.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative, resolve, sep } from 'node:path';
import { preProcessFile } from 'typescript';

const LEVELS: Record<string, number> = {
  platform: 0,
  state: 1,
  server: 1,
  offline: 1,
  ui: 2,
  app: 4,
};
const FEATURE = 3;
const SRC = resolve('src');

const levelOf = (folder: string) => LEVELS[folder] ?? FEATURE;
/** Screens live in a feature's `screens/` folder, or at least say so in their name. */
const isScreen = (parts: string[]) =>
  parts.some((part) => part === 'screens' || part.endsWith('Screen'));
const partsOf = (file: string) => relative(SRC, file).split(sep);

function problem(from: string, to: string): string | undefined {
  const [fromFolder = ''] = partsOf(from);
  const [toFolder = '', ...rest] = partsOf(to);
  if (fromFolder === toFolder) return undefined;
  if (toFolder === '..') return 'reaches outside src/';
  if (levelOf(toFolder) > levelOf(fromFolder)) return `${fromFolder} may not know ${toFolder}`;
  const foreignScreen = levelOf(fromFolder) === FEATURE && levelOf(toFolder) === FEATURE;
  if (foreignScreen && isScreen(rest)) return "uses another feature's screen";
  return undefined;
}

const problems = readdirSync(SRC, { recursive: true, encoding: 'utf8' })
  .filter((file) => /\.tsx?$/.test(file) && !file.includes('__tests__'))
  .map((file) => join(SRC, file))
  .flatMap((file) =>
    preProcessFile(readFileSync(file, 'utf8'))
      .importedFiles.filter(({ fileName }) => fileName.startsWith('.'))
      .flatMap(({ fileName }) => {
        const found = problem(file, resolve(dirname(file), fileName));
        return found ? `${relative('.', file)}: ${found} (${fileName})` : [];
      }),
  );

if (problems.length) {
  console.error(problems.join('\n'));
  process.exit(1);
}
