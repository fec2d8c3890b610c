export * from './fonts';
export * from './glass';
export * from './preference';
export * from './themes';
export * from './tones';
