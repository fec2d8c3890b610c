export { InfoBanner } from './banners/InfoBanner';
export { OfflineBanner } from './banners/OfflineBanner';
export { SyncStatus } from './banners/SyncStatus';
export { useMinuteClock } from './banners/useMinuteClock';
export { useNetworkStatus } from './banners/useNetworkStatus';
export { AppLogo } from './brand/AppLogo';
export { pictures } from './brand/pictures';
export { Button, IconButton } from './buttons/Button';
export { DEAF_TO_MORE, ignoringDoubleTaps, useDoubleTapGuard } from './buttons/doubleTap';
export { GlassFab } from './buttons/GlassFab';
export { Pressable } from './buttons/Pressable';
export { type Segment, Segments } from './buttons/Segments';
export { SoftActionButton } from './buttons/SoftActionButton';
export { OptionPicker } from './choosing/OptionPicker';
export type { PickerOption } from './choosing/options';
export { PickField } from './choosing/PickField';
export { DetailScreen, useLeaveRecord } from './details/DetailScreen';
export { RecordLine, RecordSummary } from './details/RecordSummary';
export { AlertHost } from './dialogs/AlertHost';
export { ConfirmDialog } from './dialogs/ConfirmDialog';
export { DialogBody } from './dialogs/DialogBody';
export { FullScreenSheet } from './dialogs/FullScreenSheet';
export { KeyboardAwareDialog } from './dialogs/KeyboardAwareDialog';
export { MessageDialog } from './dialogs/MessageDialog';
export { type Problem, ProblemDialog, UNKNOWN_PROBLEM } from './dialogs/ProblemDialog';
export { useBackToClose } from './dialogs/useBackToClose';
export { EmptyState } from './feedback/EmptyState';
export {
  isAccepted,
  judgeAccepted,
  judgeOnceOnly,
  judgeSent,
  type SentOutcome,
} from './feedback/judgeAnswers';
export { MessageBar, MessageGround } from './feedback/MessageBar';
export { hideMessage, showMessage } from './feedback/messages';
export { NoAccess } from './feedback/NoAccess';
export { reportOutcomes } from './feedback/openFile';
export { Shut, StaysOpen, useShut } from './feedback/Shut';
export { Spinner } from './feedback/Spinner';
export {
  type Happening,
  lostProblem,
  notDone,
  type Outcomes,
} from './feedback/sendingOutcomes';
export { holdUnderWay, isUnderWay, onUnderWayChange } from './feedback/underWay';
export { useLive } from './feedback/useLive';
export { useRefresh } from './feedback/useRefresh';
export { useSameUnderWay } from './feedback/useSameUnderWay';
export { type Sending, useSending } from './feedback/useSending';
export { appBootingScreenStyles, WaitingView } from './feedback/WaitingView';
export { type Choice, ChoiceTiles } from './forms/ChoiceTiles';
export { DayPickerDialog } from './forms/DayPickerDialog';
export { DayRangePicker } from './forms/DayRangePicker';
export type { DayRange } from './forms/dayRange';
export { Field } from './forms/Field';
export { FormScrollView } from './forms/FormScrollView';
export { NotesField } from './forms/NotesField';
export { PasswordField } from './forms/PasswordField';
export { RecordForm } from './forms/RecordForm';
export { type RecordKind, recordThing } from './forms/recordKind';
export { refusals } from './forms/refusals';
export { RevealContext } from './forms/reveal';
export { SettingsRow } from './forms/SettingsRow';
export { SwitchRow } from './forms/SwitchRow';
export { TextField } from './forms/TextField';
export { ThemedDropdown } from './forms/ThemedDropdown';
export { endingDraft, useDraft } from './forms/useDraft';
export { checkFields, type FieldCheck, type Form, useForm } from './forms/useForm';
export { useNewestRecord, WAIT_FOR_NEWEST_MS } from './forms/useNewestRecord';
export { useQuantityText } from './forms/useQuantityText';
export type { CartAction } from './lines/CartActionBar';
export { CartScreen } from './lines/CartScreen';
export { LineCard } from './lines/LineCard';
export {
  BoxRow,
  NumberBox,
  ReadOnlyBox,
  TextBox,
} from './lines/NumberBox';
export {
  DISCOUNT_RULES,
  everyLineHasQuantity,
  PRICE_RULES,
  QUANTITY_MISSING_ON_A_LINE,
  QUANTITY_RULES,
} from './lines/numberBoxRules';
export { type ValueRow, ValueRows } from './lines/ValueRows';
export { FilterablePaginatedList } from './lists/FilterablePaginatedList';
export { FilterChips } from './lists/FilterChips';
export { type FloatingButton, FloatingButtons, useRoomUnderList } from './lists/FloatingButtons';
export { NothingFound } from './lists/NothingFound';
export { type CustomRange, midnight } from './lists/periods';
export { RecordCard } from './lists/RecordCard';
export { RecordListScreen } from './lists/RecordListScreen';
export { SearchBox } from './lists/SearchBox';
export { tradeListSettings } from './lists/tradeLists';
export { MayBeOldNotice, OutdatedNotice, UnreadNotice, useIsInDoubt } from './lists/UnreadNotice';
export { useReadNow } from './lists/useReadNow';
export { useRowsUnderFinger } from './lists/useRowsUnderFinger';
export { useSearchText } from './lists/useSearchText';
export { useToday } from './lists/useToday';
export {
  type StoreMenuKey,
  type StoreMenuParams,
  useAppNavigation,
  useMenuParams,
  useRouteParams,
} from './navigation/appRoutes';
export { useHardwareBack } from './navigation/useHardwareBack';
export { useStoreMenu } from './navigation/useStoreMenu';
export { findProvider } from './payment/mobileMoney';
export { PaymentMethodCards } from './payment/PaymentMethodCards';
export {
  SALE_METHOD_CASH,
  SALE_METHOD_CASH_CREDIT,
  SALE_METHOD_CREDIT,
  SALE_METHOD_MOBILE_MONEY,
  SALE_PAYMENT_METHODS,
} from './payment/paymentMethods';
export { PAID_IN_CASH, usePaymentMethod } from './payment/usePaymentMethod';
export { NOT_REACHED, readData, readRecord } from './reading/answers';
export { PagedList } from './reading/PagedList';
export { RetryBanner } from './reading/RetryBanner';
export { useIsMounted } from './reading/useIsMounted';
export { useOnReturn } from './reading/useOnReturn';
export { usePagedList } from './reading/usePagedList';
export { useReading } from './reading/useReading';
export { useSettled } from './reading/useSettled';
export { AfterFirstSight } from './surfaces/AfterFirstSight';
export { ABOVE_BOTTOM_BAR, BottomBar } from './surfaces/BottomBar';
export { DetailRow } from './surfaces/DetailRow';
export { GlassCard } from './surfaces/GlassCard';
export { GlassHeader, type HeaderAction } from './surfaces/GlassHeader';
export { GridBackground, gridLines } from './surfaces/GridBackground';
export { Icon, type IconName } from './surfaces/Icon';
export { IconTile } from './surfaces/IconTile';
export { KeptTab } from './surfaces/KeptTab';
export { PersonPicture } from './surfaces/PersonPicture';
export { PressableCard } from './surfaces/PressableCard';
export { column, FormScreen, Screen } from './surfaces/Screen';
export { ScreenHeader } from './surfaces/ScreenHeader';
export { type DeltaChip, StatCard, type StatCardProps } from './surfaces/StatCard';
export { SurfaceCard } from './surfaces/SurfaceCard';
export { cardWidth, statColumns } from './surfaces/statLayout';
export { useIsCramped } from './surfaces/useIsCramped';
export { WhileInSight } from './surfaces/WhileInSight';
export { WindowInsetsContext } from './surfaces/windowInsets';
export { Badge } from './tags/Badge';
export { StatusPill } from './tags/StatusPill';
export {
  countLabel,
  groupedMoney,
  groupedNumber,
  groupThousands,
  minusFirstMoney,
  paddedId,
  plainMoney,
  plainQuantity,
  quantityOrDash,
  recordTotal,
  shortRecordTotal,
  withCurrency,
} from './text/amounts';
export {
  DateUtil,
  dayMonthYear,
  localDateText,
  localDateTimeText,
  readServiceDate,
  twoDigits,
} from './text/dates';
export { FittingText } from './text/FittingText';
export { joined } from './text/joined';
export { RETURN_REASONS, returnReasonLabel } from './text/returnReasons';
export {
  getPaymentMethodLabel,
  PAYMENT_METHOD_CASH,
  PAYMENT_METHOD_LIST,
  paymentLabelWithProvider,
  saleCustomerName,
  salePaymentLabel,
  WALK_IN_CUSTOMER_NAME,
} from './text/saleTexts';
export { readSaleTime, saleDateTime, saleTimeAsDate } from './text/saleTime';
export { Caps, FieldError, FieldLabel, Muted, SectionTitle, Strong } from './text/Texts';
export { moneyFromText, nextMoneyText, readTyped } from './text/typedNumbers';
export {
  type AppTheme,
  appDarkTheme,
  appLightTheme,
  fonts,
  type Glass,
  type GlassTokens,
  getGlassTokens,
  getPersistedTheme,
  type HeaderAccent,
  PreferencesContext,
  persistTheme,
  pillTone,
  tintedBorder,
  useGlass,
  withOpacity,
} from './theme';
export { useViewMode, type ViewMode } from './viewMode/useViewMode';
export { ViewModeToggle } from './viewMode/ViewModeToggle';
