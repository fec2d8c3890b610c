import type { ComponentType } from 'react';
import type { AppRoutes } from './appRoutes';

/** One screen of the app's route table. */
export interface RouteEntry {
  name: keyof AppRoutes;
  /** Gives the component when it is first drawn: the code of a screen doesn't run before. */
  getComponent: () => ComponentType;
  options: { headerShown: boolean; title?: string };
}

/** A screen that draws its own header. */
export const screen = (
  name: keyof AppRoutes,
  getComponent: RouteEntry['getComponent'],
): RouteEntry => ({ name, getComponent, options: { headerShown: false } });

/** A screen under the navigator's header. */
export const titledScreen = (
  name: keyof AppRoutes,
  title: string,
  getComponent: RouteEntry['getComponent'],
): RouteEntry => ({ name, getComponent, options: { headerShown: true, title } });
