import { useFocusEffect } from '@react-navigation/native';
import { type ReactNode, useCallback, useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import type { ListLoad } from '../../server/loader/keeper';
import { type ActiveRecordKind, clearActiveLater, keepActive } from '../../state/activeRecord';
import { FormScrollView } from '../forms/FormScrollView';
import { type FloatingButton, FloatingButtons, useRoomUnderList } from '../lists/FloatingButtons';
import { UnreadNotice } from '../lists/UnreadNotice';
import { useAppNavigation } from '../navigation/appRoutes';
import { useHardwareBack } from '../navigation/useHardwareBack';
import type { HeaderAction } from '../surfaces/GlassHeader';
import { column, Screen } from '../surfaces/Screen';

interface DetailScreenProps<T> {
  title: string;
  /** Which of the active records this is. */
  kind: ActiveRecordKind;
  /** Without one the screen is its header and the way back. */
  record: T | null | undefined;
  /** The loader of the list that the record is from. */
  filledBy?: ListLoad;
  actions?: HeaderAction[];
  buttons?: FloatingButton[];
  /** The phone's back button leaves the record in place unless this is set. */
  hardwareBackClears?: boolean;
  children: (record: T) => ReactNode;
  /** Dialogs over the screen. */
  dialogs?: ReactNode;
}

/** Goes back from the active record's screen; the record goes once the screen has slid away. */
export function useLeaveRecord(kind: ActiveRecordKind): () => void {
  const navigation = useAppNavigation();
  return useCallback(() => {
    navigation.goBack();
    clearActiveLater(kind);
  }, [navigation, kind]);
}

/** Shows the record that a list made the active one. */
export function DetailScreen<T>(props: DetailScreenProps<T>) {
  const { title, kind, record, actions, buttons = [], hardwareBackClears, children } = props;
  const navigation = useAppNavigation();
  const leave = useLeaveRecord(kind);
  const [atTop, setAtTop] = useState(true);
  const paddingBottom = useRoomUnderList(buttons.length);
  useFocusEffect(useCallback(() => keepActive(kind), [kind]));
  useHardwareBack(hardwareBackClears ? leave : navigation.goBack);

  if (!record) return <Screen title={title} onBackPress={navigation.goBack} />;
  return (
    <Screen title={title} onBackPress={leave} actions={actions}>
      <UnreadNotice load={props.filledBy} place="page" />
      <FormScrollView
        contentContainerStyle={[column, { paddingTop: 8, paddingBottom }]}
        onScroll={({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
          setAtTop(nativeEvent.contentOffset.y < 8)
        }
        scrollEventThrottle={64}
      >
        {children(record)}
      </FormScrollView>
      <FloatingButtons buttons={buttons} extended={atTop} />
      {props.dialogs}
    </Screen>
  );
}
