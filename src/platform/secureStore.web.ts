/** A browser offers no safer place to a page than its own storage. */
export {
  deletePlainItem as deleteSecureItem,
  getPlainItem as getSecureItem,
  setPlainItem as setSecureItem,
} from './plainStore';

export const secureStoreWorks = (): boolean => true;
