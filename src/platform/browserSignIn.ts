/** On the phone the system itself brings the returning sign-in back to the app. */
export const handBackBrowserSignIn = (): boolean => false;
