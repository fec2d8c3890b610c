import { APP_LOGGED_IN_STATE_STORE_DASHBOARD } from '../state/appStates';
import { useAppSelector } from '../state/store';
import { StoreCodePrompt } from '../stores/accessCode/StoreCodePrompt';
import { MessageGround } from '../ui';
import { ClockWarningFrame } from './clock/ClockWarningFrame';
import { Navigator } from './Navigator';

export function Main() {
  const storeOpen = useAppSelector(
    (state) => state.app.appState === APP_LOGGED_IN_STATE_STORE_DASHBOARD,
  );
  return (
    <>
      <ClockWarningFrame storeOpen={storeOpen}>
        <MessageGround>
          <Navigator />
        </MessageGround>
      </ClockWarningFrame>
      <StoreCodePrompt />
    </>
  );
}
