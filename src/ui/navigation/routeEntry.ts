import type { ComponentType } from 'react';

/** One screen of the app's route table. */
export interface RouteEntry {
  name: string;
  component: ComponentType;
  options: { headerShown: boolean; title?: string };
}

/** A screen that draws its own header. */
export const screen = (name: string, component: ComponentType): RouteEntry => ({
  name,
  component,
  options: { headerShown: false },
});

/** A screen under the navigator's header. */
export const titledScreen = (
  name: string,
  title: string,
  component: ComponentType,
): RouteEntry => ({ name, component, options: { headerShown: true, title } });
