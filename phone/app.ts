import { rmSync } from 'node:fs';
import { request } from 'node:http';
import { json } from 'node:stream/consumers';
import type { ReactTestInstance } from 'react-test-renderer';
import { startOwnService } from '../service/ownProcess';
import { closeAlert, endProcess, networkState, phone } from './device';

type Name = string | RegExp;

let service: Awaited<ReturnType<typeof startOwnService>>;
let kit: typeof import('@testing-library/react-native');
let native: typeof import('react-native');

// The first run on a machine translates the whole app.
jest.setTimeout(180_000);

beforeAll(async () => {
  service = await startOwnService();
  process.env.EXPO_PUBLIC_API_ORIGIN = service.address;
  process.env.EXPO_PUBLIC_PRINTING_APP_CERTIFICATES = 'aabb';
});
afterAll(async () => {
  service.stop();
  await endApp();
  rmSync(phone.folder, { recursive: true, force: true });
});

/** A press on the app's icon. */
export function startApp(): void {
  jest.resetModules();
  // Puts its own requests in place, as at the start of the app.
  require('expo');
  native = require('react-native');
  kit = require('@testing-library/react-native/pure');
  // The app draws by itself, as on a phone.
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  kit.configure({ asyncUtilTimeout: 30_000 });
  (require('../src/app/installs') as typeof import('../src/app/installs')).installEverything();
  drawApp();
}

function drawApp(): void {
  const { createElement }: typeof import('react') = require('react');
  const { App }: typeof import('../src/app/App') = require('../src/app/App');
  kit.render(createElement(App));
}

/** Android ends the app's process. */
export async function endApp(): Promise<void> {
  await endProcess();
  kit.cleanup();
}

/** Android draws the app anew in the same process, as after a change of the letter size. */
export async function redrawApp(): Promise<void> {
  setInFront(false);
  closeAlert();
  await kit.cleanupAsync();
  drawApp();
  setInFront(true);
}

const withParents = (element: ReactTestInstance): ReactTestInstance[] =>
  element.parent ? [element, ...withParents(element.parent)] : [element];
const isScreen = ({ type }: ReactTestInstance) => String(type) === 'RNSScreen';

/** Leaves out what is on the screens under the top one, which stay drawn. */
function inSight(found: ReactTestInstance[]): ReactTestInstance[] {
  const screens = kit.screen.UNSAFE_root.findAll(
    (element) => isScreen(element) && element.props.activityState !== 0,
  );
  const top = screens.at(-1);
  const shown = new Set(top && withParents(top));
  return found.filter((element) =>
    withParents(element).every((parent) => !isScreen(parent) || shown.has(parent)),
  );
}

/** Whether a touch gets to somebody, and isn't kept off on its way. */
function listens(element: ReactTestInstance): boolean {
  const reached = withParents(element).map(({ props }) => props);
  return (
    reached.some(({ onClick }) => onClick) &&
    reached.every(
      ({ disabled, accessibilityState, pointerEvents, style }) =>
        !disabled &&
        !accessibilityState?.disabled &&
        (pointerEvents ?? native.StyleSheet.flatten(style)?.pointerEvents) !== 'none',
    )
  );
}

const named = (name: Name): ReactTestInstance[] =>
  inSight([...kit.screen.queryAllByText(name), ...kit.screen.queryAllByLabelText(name)]);

/** Waits for what `find` finds; otherwise tells what is on the screen. */
const waitFor = <T>(what: Name, find: () => T | undefined): Promise<T> =>
  kit.waitFor(
    () => {
      const found = find();
      if (found) return found;
      throw new Error(`Not there: ${what}`);
    },
    {
      interval: 100,
      onTimeout({ message }) {
        const texts = inSight(kit.screen.queryAllByText(/./)).map(({ props }) => props.children);
        return new Error([message, ...texts.flat(9), phone.alert?.title].join('\n'));
      },
    },
  );

export const sees = (name: Name) => waitFor(name, () => named(name).at(-1));
export const isSeen = (name: Name): boolean => named(name).length > 0;
export const canPress = (name: Name): boolean => named(name).some(listens);

/** A phone breaks down over text that isn't in a Text, which the stand-ins for its views don't mind. */
function checkTexts(): void {
  const [stray] = kit.screen.UNSAFE_root.findAll(
    ({ type, children }) =>
      typeof type === 'string' &&
      !String(type).includes('Text') &&
      children.some((child) => typeof child === 'string'),
  );
  if (stray) throw new Error(`A phone can't draw "${stray.children}" in a ${stray.type}.`);
}

export async function press(name: Name): Promise<void> {
  checkTexts();
  kit.fireEvent.press(await waitFor(name, () => named(name).filter(listens).at(-1)));
}

export async function type(field: string, text: string): Promise<void> {
  const input = await waitFor(field, () =>
    inSight([
      ...kit.screen.queryAllByLabelText(field),
      ...kit.screen.queryAllByPlaceholderText(field),
    ]).findLast(({ props }) => props.onChangeText),
  );
  kit.fireEvent.changeText(input, text);
}

const tell = (event: string, ...news: unknown[]) =>
  kit.act(() => native.DeviceEventEmitter.emit(event, ...news));

/** The phone's back key. */
export const back = () => tell('hardwareBackPress');

export async function answerAlert(title: Name, button: string): Promise<void> {
  const alert = await waitFor(title, () =>
    phone.alert?.title.match(title) ? phone.alert : undefined,
  );
  await kit.act(async () => alert.press(button));
}

export function setOnline(isOnline: boolean): void {
  phone.isOnline = isOnline;
  tell('netInfo.networkStatusDidChange', networkState());
}

/** Another app comes in front of this one, or goes again. */
export function setInFront(isInFront: boolean): void {
  phone.appState = isInFront ? 'active' : 'background';
  tell('appStateDidChange', { app_state: phone.appState });
}

export async function waitUntil(test: () => boolean | Promise<boolean>): Promise<void> {
  await kit.waitFor(async () => {
    if (!(await test())) throw new Error(`Never so: ${test}`);
  });
}

/** What the practice service holds, or is told. */
export const practice = <T>(path: string, body?: object): Promise<T> =>
  new Promise((done, fail) => {
    request(
      `${service.address}/practice/${path}`,
      {
        method: body ? 'POST' : 'GET',
        headers: { 'Content-Type': 'application/json' },
        agent: false,
      },
      (answer) => done(json(answer) as Promise<T>),
    )
      .on('error', fail)
      .end(body && JSON.stringify(body));
  });

// The app's own ways.

export async function signIn(): Promise<void> {
  await press('Log In');
  await type('Email', 'owner@pembra.test');
  await type('Password', 'Practice1');
  await press('Log In');
  await press('Skip');
  await press('Get Started');
}

export async function chooseStore(name = 'Chilenje Mini Mart'): Promise<void> {
  await press('Stores');
  await press(name);
}

export const startSelling = () => press(/^(Make|New) sale$/);

export const salesMade = async (): Promise<number> =>
  (await practice<{ sales: unknown[] }>('sales')).sales.length;

export async function addItem(name: string): Promise<void> {
  await press('Item');
  await type('Search...', name);
  await press(new RegExp(`^${name}`));
}
