import { logs } from '../../platform/log';
import { setPlainItem } from '../../platform/plainStore';
import { APP_LOGGED_IN_STATE_MAIN_DASHBOARD } from '../../state/appStates';
import { setAppState } from '../../state/slices/appSlice';
import { store } from '../../state/store';
import { InfoBanner, useAppNavigation } from '../../ui';
import { OnboardingSlide } from '../onboarding/OnboardingSlide';
import {
  HAS_SEEN_ONBOARDING_KEY,
  onboardingSlides,
  type Slide,
} from '../onboarding/onboardingSlides';

/** The slides aren't shown again on this phone, unless it is too full to note that. */
async function completeOnboarding(): Promise<void> {
  await setPlainItem(HAS_SEEN_ONBOARDING_KEY, 'true').catch(
    logs('Could not note that the introduction was seen'),
  );
  store.dispatch(setAppState(APP_LOGGED_IN_STATE_MAIN_DASHBOARD));
}

const [welcome, stores, sales, inventory, reports, assistant, taxation] = onboardingSlides;

function SlideScreen({ slide }: { slide: (typeof onboardingSlides)[number] }) {
  const navigation = useAppNavigation();
  const current = onboardingSlides.indexOf(slide);
  const next = onboardingSlides[current + 1];
  const { route: _, note, ...content }: Slide = slide;
  const finish = () => void completeOnboarding();
  return (
    <OnboardingSlide
      {...content}
      total={onboardingSlides.length}
      current={current}
      footnote={
        note ? (
          <InfoBanner icon="information-outline" style={{ marginTop: 16 }}>
            {note}
          </InfoBanner>
        ) : null
      }
      nextLabel={next ? undefined : 'Get Started'}
      nextIcon={next ? undefined : 'check'}
      onNext={next ? () => navigation.navigate(next.route) : finish}
      onSkip={next ? () => navigation.navigate(taxation.route) : finish}
    />
  );
}

export const WelcomeScreen = () => <SlideScreen slide={welcome} />;
export const StoresInfoScreen = () => <SlideScreen slide={stores} />;
export const SalesInfoScreen = () => <SlideScreen slide={sales} />;
export const InventoryInfoScreen = () => <SlideScreen slide={inventory} />;
export const ReportsInfoScreen = () => <SlideScreen slide={reports} />;
export const BusinessAssistantInfoScreen = () => <SlideScreen slide={assistant} />;
export const ZraTaxationInfoScreen = () => <SlideScreen slide={taxation} />;
