/** Browsers handle gestures themselves. The phone's own way would bring a fifth more code into the page. */
export { View as GestureRoot } from 'react-native';
