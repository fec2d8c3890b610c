import type { StoreType } from '../../state/records';
import { call, plain } from './call';

export const StoreTypeService = {
  getAll: () => call<{ storeTypes: StoreType[] }>(plain, 'GET', '/store-types'),
};
