import type { ComponentType } from 'react';
import type { AppRoutes } from './appRoutes';

type RouteName = keyof AppRoutes;

/** One screen of the app's route table. */
export interface RouteEntry<Name extends RouteName = RouteName> {
  name: Name;
  /** Gives the component when it is first drawn: the code of a screen doesn't run before. */
  getComponent: () => ComponentType;
  options: { headerShown: boolean; title?: string };
}

/** A screen that draws its own header. */
export const screen = <Name extends RouteName>(
  name: Name,
  getComponent: RouteEntry['getComponent'],
): RouteEntry<Name> => ({ name, getComponent, options: { headerShown: false } });

/** A screen under the navigator's header. */
export const titledScreen = <Name extends RouteName>(
  name: Name,
  title: string,
  getComponent: RouteEntry['getComponent'],
): RouteEntry<Name> => ({ name, getComponent, options: { headerShown: true, title } });
