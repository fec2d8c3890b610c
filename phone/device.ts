import { type BinaryToTextEncoding, createHash, randomBytes, randomUUID } from 'node:crypto';
import { existsSync, mkdtempSync, renameSync, rmSync } from 'node:fs';
import { type ClientRequest, type IncomingMessage, request } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { arrayBuffer, text } from 'node:stream/consumers';
import { setTimeout } from 'node:timers/promises';
import { fileURLToPath } from 'node:url';
import { NativeModules } from 'react-native';
import { expo } from '../app.json';
import { openNodeSqlite } from '../src/offline/testing/nodeSqlite';
import type { SqlConnection } from '../src/platform/sqlite';

/*
 * Stand-ins for what a phone's native half gives the app. Everything above it is real: the app with its
 * phone-side platform files, React Native's own Alert, AppState, BackHandler and Linking, Expo's requests.
 */

interface ShownAlert {
  title: string;
  message: string;
  press: (button: string) => void;
}

interface AlertOptions {
  title: string;
  message: string;
  buttonPositive?: string;
  buttonNegative?: string;
  buttonNeutral?: string;
}

type AlertAnswer = (action: 'buttonClicked' | 'dismissed', button?: number) => void;

/** The phone, which outlives the app's processes. */
export const phone = {
  isOnline: true,
  /** Addresses whose answers are still on their way. */
  slowAnswers: null as RegExp | null,
  appState: 'active' as 'active' | 'background',
  alert: null as ShownAlert | null,
  /** How often the back key has put the app away. */
  timesLeft: 0,
  startedApps: [] as { packageName: string; extra: Record<string, string> }[],
  folder: mkdtempSync(join(tmpdir(), 'phone-')),
  secureItems: new Map<string, string>(),
  plainItems: new Map<string, string>(),
  openDatabases: new Set<SqlConnection>(),
  /** Counts the app's processes. */
  process: 0,
};

/** Those of the app's process, which end with it. */
const timers: NodeJS.Timeout[] = [];
for (const name of ['setInterval', 'setTimeout'] as const) {
  const start = globalThis[name];
  const startNoted = (run: () => void, ms?: number) => {
    const timer = start(run, ms);
    timers.push(timer);
    return timer;
  };
  Object.assign(globalThis, { [name]: startNoted });
}

/** Ends the app as Android does: at once, and without a word to it. */
export async function endProcess(): Promise<void> {
  phone.process += 1;
  for (const timer of timers.splice(0)) clearTimeout(timer);
  phone.alert = null;
  for (const database of phone.openDatabases) await database.close();
  phone.openDatabases.clear();
}

/** Answers for as long as the process lives that asks. */
function whileAlive<Args extends unknown[], Answer>(call: (...args: Args) => Promise<Answer>) {
  const { process } = phone;
  const endWithIt = () => (process === phone.process ? null : new Promise<never>(() => {}));
  return async (...args: Args): Promise<Answer> => {
    await endWithIt();
    const answer = await call(...args);
    await endWithIt();
    return answer;
  };
}

const BUTTONS = { buttonPositive: -1, buttonNegative: -2, buttonNeutral: -3 } as const;

/** Android puts the open alert away: for the next one, or with the screen that it draws anew. */
export let closeAlert = () => {};

/** Android forgets an alert that is asked for while another app is in front. */
function showAlert(options: AlertOptions, _failed: unknown, answer: AlertAnswer): void {
  if (phone.appState !== 'active') return;
  closeAlert();
  const end = (...result: Parameters<AlertAnswer>) => {
    closeAlert = () => {};
    phone.alert = null;
    answer(...result);
  };
  closeAlert = () => end('dismissed');
  phone.alert = {
    title: options.title,
    message: options.message,
    press(text) {
      const button = (Object.keys(BUTTONS) as (keyof typeof BUTTONS)[]).find(
        (key) => options[key] === text,
      );
      if (!button) throw new Error(`No "${text}" in ${JSON.stringify(options)}`);
      end('buttonClicked', BUTTONS[button]);
    },
  };
}

export const networkState = () => ({
  type: phone.isOnline ? 'wifi' : 'none',
  isConnected: phone.isOnline,
  isInternetReachable: phone.isOnline,
  details: null,
});

const nativeModules = {
  AppState: {
    getConstants: () => ({ initialAppState: phone.appState }),
    getCurrentAppState: (tell: (state: object) => void) => tell({ app_state: phone.appState }),
  },
  DeviceEventManager: {
    invokeDefaultBackPressHandler: () => {
      phone.timesLeft += 1;
    },
  },
  DialogManagerAndroid: {
    getConstants: () => ({ buttonClicked: 'buttonClicked', dismissed: 'dismissed', ...BUTTONS }),
    showAlert,
  },
  RNCNetInfo: {
    configure() {},
    addListener() {},
    removeListeners() {},
    getCurrentState: async () => networkState(),
  },
};
Object.defineProperties(NativeModules, Object.getOwnPropertyDescriptors(nativeModules));

const { SharedObject, modules } = (
  globalThis as unknown as { expo: { SharedObject: new () => object; modules: object } }
).expo;

class NativeResponse extends SharedObject {
  answer?: IncomingMessage;
  get status() {
    return this.answer?.statusCode ?? -1;
  }
  get _rawHeaders() {
    return Object.entries(this.answer?.headers ?? {});
  }
  text() {
    return text(this.answer as IncomingMessage);
  }
  arrayBuffer() {
    return arrayBuffer(this.answer as IncomingMessage);
  }
  /** All at once, as of an answer that has come by then. */
  async startStreaming() {
    return new Uint8Array(await arrayBuffer(this.answer as IncomingMessage));
  }
}

interface NativeOptions {
  method: string;
  headers: [string, string][];
}

class NativeRequest extends SharedObject {
  private request?: ClientRequest;
  constructor(private readonly response: NativeResponse) {
    super();
  }
  start = whileAlive(async (url: string, options: NativeOptions, body: Uint8Array | null) => {
    if (!phone.isOnline) throw new Error('Unable to resolve host');
    this.response.answer = await new Promise<IncomingMessage>((done, fail) => {
      this.request = request(
        url,
        { ...options, headers: Object.fromEntries(options.headers), agent: false },
        done,
      );
      this.request.on('error', fail).end(body);
    });
    while (phone.slowAnswers?.test(url)) await setTimeout(50);
  });
  cancel() {
    this.request?.destroy();
  }
}

Object.assign(modules, {
  ExpoFetchModule: { NativeRequest, NativeResponse },
  ExponentConstants: { executionEnvironment: 'bare', manifest: expo },
  ExpoSecureStore: {
    getValueWithKeyAsync: async (key: string) => phone.secureItems.get(key) ?? null,
    setValueWithKeyAsync: async (value: string, key: string) =>
      void phone.secureItems.set(key, value),
    deleteValueWithKeyAsync: async (key: string) => void phone.secureItems.delete(key),
  },
  ExpoIntentLauncher: {
    startActivity: async (_action: string, app: (typeof phone.startedApps)[number]) => {
      phone.startedApps.push(app);
      return { resultCode: 0 };
    },
  },
  PackageSignature: { signingCertSha256: () => ['aabb'], packageVersion: () => null },
});

jest.doMock('react-native/Libraries/AppState/AppState', () =>
  jest.requireActual('react-native/Libraries/AppState/AppState'),
);

jest.doMock('expo-sqlite/kv-store', () => ({
  __esModule: true,
  default: {
    getItemSync: (key: string) => phone.plainItems.get(key) ?? null,
    setItemSync: (key: string, value: string) => phone.plainItems.set(key, value),
    removeItemSync: (key: string) => phone.plainItems.delete(key),
  },
}));

jest.doMock('expo-sqlite', () => ({
  defaultDatabaseDirectory: phone.folder,
  openDatabaseAsync: async (name: string) => {
    const database = openNodeSqlite(join(phone.folder, name));
    phone.openDatabases.add(database);
    return {
      execAsync: whileAlive(database.exec),
      runAsync: whileAlive(database.run),
      getAllAsync: whileAlive(database.all),
      closeAsync: async () => {
        if (phone.openDatabases.delete(database)) await database.close();
      },
    };
  },
}));

jest.doMock('expo-file-system', () => ({
  File: class {
    private readonly path: string;
    constructor(uri: string) {
      this.path = fileURLToPath(uri);
    }
    get exists() {
      return existsSync(this.path);
    }
    delete() {
      rmSync(this.path);
    }
    rename(name: string) {
      renameSync(this.path, join(phone.folder, name));
    }
  },
}));

jest.doMock('expo-crypto', () => ({
  CryptoDigestAlgorithm: { SHA256: 'sha256' },
  CryptoEncoding: { BASE64: 'base64' },
  randomUUID,
  getRandomBytesAsync: async (size: number) => new Uint8Array(randomBytes(size)),
  digestStringAsync: async (
    algorithm: string,
    data: string,
    { encoding }: { encoding: BinaryToTextEncoding },
  ) => createHash(algorithm).update(data).digest(encoding),
}));

// The libraries' own stand-ins.
jest.doMock('react-native-worklets', () => jest.requireActual('react-native-worklets/src/mock'));
jest.doMock('react-native-reanimated', () => jest.requireActual('react-native-reanimated/mock'));
jest.doMock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);
require('react-native-gesture-handler/jestSetup');
