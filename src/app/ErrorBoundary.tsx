import { Component, type ReactNode } from 'react';
import { PaperProvider } from 'react-native-paper';
import { logFailure } from '../platform/log';
import { type AppTheme, WaitingView } from '../ui';

interface Props {
  theme: AppTheme;
  children: ReactNode;
}

/**
 * Takes the place of the whole app when something in it can't be drawn. It stands inside the app's state,
 * so the next try starts at the first screen with the same user, store and cart.
 */
export class ErrorBoundary extends Component<Props, { failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError() {
    return { failed: true };
  }

  override componentDidCatch(error: unknown) {
    logFailure('The app could not be drawn', error);
  }

  override render() {
    const { theme, children } = this.props;
    if (!this.state.failed) return children;
    return (
      <PaperProvider theme={theme}>
        <WaitingView
          problem={{
            title: 'Something went wrong',
            text: 'Your sales are safe, and your cart is as you left it.',
            onRetry: () => this.setState({ failed: false }),
          }}
        />
      </PaperProvider>
    );
  }
}
