import { screen } from '../ui/navigation/routeEntry';
import { AddSupplierScreen } from './screens/AddSupplierScreen';
import { CompletePurchaseScreen } from './screens/CompletePurchaseScreen';
import { CompletePurchasesReturnScreen } from './screens/CompletePurchasesReturnScreen';
import { EditSupplierScreen } from './screens/EditSupplierScreen';
import { ImportSuppliersPreviewScreen } from './screens/ImportSuppliersPreviewScreen';
import { ImportSuppliersScreen } from './screens/ImportSuppliersScreen';
import { NewPurchaseScreen } from './screens/NewPurchaseScreen';
import { NewPurchasesReturnScreen } from './screens/NewPurchasesReturnScreen';
import { NewPurchasesReturnWizard } from './screens/NewPurchasesReturnWizard';
import { NewReturnWithoutPurchaseScreen } from './screens/NewReturnWithoutPurchaseScreen';
import { PurchaseScreen } from './screens/PurchaseScreen';
import { PurchasesReturnScreen } from './screens/PurchasesReturnScreen';
import { ReceiveGoodsScreen } from './screens/ReceiveGoodsScreen';
import { SupplierScreen } from './screens/SupplierScreen';

/** The screens over an open store. The lists themselves are the store menu's. */
export const purchasingRoutes = [
  screen('NewPurchaseScreen', () => NewPurchaseScreen),
  screen('CompletePurchaseScreen', () => CompletePurchaseScreen),
  screen('PurchaseScreen', () => PurchaseScreen),
  screen('ReceiveGoodsScreen', () => ReceiveGoodsScreen),
  screen('NewPurchasesReturnWizard', () => NewPurchasesReturnWizard),
  screen('NewPurchasesReturnScreen', () => NewPurchasesReturnScreen),
  screen('CompletePurchasesReturnScreen', () => CompletePurchasesReturnScreen),
  screen('NewReturnWithoutPurchaseScreen', () => NewReturnWithoutPurchaseScreen),
  screen('PurchasesReturnScreen', () => PurchasesReturnScreen),
  screen('AddSupplierScreen', () => AddSupplierScreen),
  screen('EditSupplierScreen', () => EditSupplierScreen),
  screen('ImportSuppliersScreen', () => ImportSuppliersScreen),
  screen('ImportSuppliersPreviewScreen', () => ImportSuppliersPreviewScreen),
  screen('SupplierScreen', () => SupplierScreen),
];
