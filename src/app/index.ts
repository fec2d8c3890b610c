/*
 * Starts the app, unless handBackBrowserSignIn returns true: then nothing is installed or
 * registered.
 */
import { registerRootComponent } from 'expo';
import { handBackBrowserSignIn } from '../platform/browserSignIn';
import { App } from './App';
import { installEverything } from './installs';

if (!handBackBrowserSignIn()) {
  installEverything();
  registerRootComponent(App);
}
