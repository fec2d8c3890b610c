export {
  deleteItemAsync as deleteSecureItem,
  getItemAsync as getSecureItem,
  setItemAsync as setSecureItem,
} from 'expo-secure-store';
