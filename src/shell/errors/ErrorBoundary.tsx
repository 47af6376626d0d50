import { Component, Fragment, type ErrorInfo, type ReactNode } from 'react';
import { logger } from '@/core/logger';
import { ErrorBoundaryFallback } from './ErrorBoundaryFallback';

interface ErrorBoundaryProps {
  children: ReactNode;
  onBack?: () => void;
  onGoHome?: () => void;
}

interface ErrorBoundaryState {
  error: unknown;
  hasFailed: boolean;
  /** A new value builds the subtree from scratch. */
  instanceKey: number;
}

/** Puts a full-screen notice in the place of a subtree that throws, so that the rest of the app goes on. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, ErrorBoundaryState> {
  override state: ErrorBoundaryState = { error: null, hasFailed: false, instanceKey: 0 };

  static getDerivedStateFromError(error: unknown): Partial<ErrorBoundaryState> {
    return { error, hasFailed: true };
  }

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo) {
    logger.error('ErrorBoundary', 'Uncaught render error', error, { componentStack });
  }

  private handleTryAgain = () =>
    this.setState(({ instanceKey }) => ({ error: null, hasFailed: false, instanceKey: instanceKey + 1 }));

  private handleGoHome = () => {
    this.props.onGoHome?.();
    this.handleTryAgain(); // the route has changed below this boundary, which would keep showing the notice
  };

  override render() {
    const { children, onBack, onGoHome } = this.props;
    if (!this.state.hasFailed) return <Fragment key={this.state.instanceKey}>{children}</Fragment>;
    return (
      <ErrorBoundaryFallback
        onTryAgain={this.handleTryAgain}
        onBack={onBack}
        onGoHome={onGoHome && this.handleGoHome}
      />
    );
  }
}
