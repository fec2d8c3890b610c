/*
 * Maps the name of each sample to the function that builds its world, and checks names that come
 * from outside.
 */
import type { World } from '../records';
import { createLargeWorld } from './large';
import { createLivelyWorld } from './lively';

/**
 * With satisfies the keys stay literal, so SampleName is 'lively' | 'large' and not just string.
 */
export const SAMPLES = { lively: createLivelyWorld, large: createLargeWorld } satisfies Record<
  string,
  () => World
>;

export type SampleName = keyof typeof SAMPLES;

/**
 * Own keys only: 'toString' is refused although objects inherit it.
 */
export const isSampleName = (name: unknown): name is SampleName =>
  typeof name === 'string' && Object.hasOwn(SAMPLES, name);
