import type { ComponentType } from 'react';
import type { AppRoutes } from './appRoutes';

/** One screen of the app's route table. */
export interface RouteEntry {
  name: keyof AppRoutes;
  component: ComponentType;
  options: { headerShown: boolean; title?: string };
}

/** A screen that draws its own header. */
export const screen = (name: keyof AppRoutes, component: ComponentType): RouteEntry => ({
  name,
  component,
  options: { headerShown: false },
});

/** A screen under the navigator's header. */
export const titledScreen = (
  name: keyof AppRoutes,
  title: string,
  component: ComponentType,
): RouteEntry => ({ name, component, options: { headerShown: true, title } });
