import { Component, type ReactNode } from 'react'
import { isProgramMissing, startAnew } from '../../platform/offline'
import { toError } from '../../platform/to-error'
import { ErrorScreen } from './error-screen'

interface ErrorBoundaryProps {
  /** Prepares the next attempt. */
  onRetry?: () => void
  children: ReactNode
}

/** Keeps a page that fails to draw from taking the others with it. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, { error: Error | null }> {
  override state = { error: null }
  private hasRetried = false

  static getDerivedStateFromError(error: unknown) {
    return { error: toError(error) }
  }

  override componentDidCatch(error: unknown) {
    // The host may have changed to a version that has this part no more. A cart in hand makes the browser ask.
    if (this.hasRetried && isProgramMissing(error)) void startAnew()
  }

  override render() {
    const { error } = this.state
    if (!error) return this.props.children
    return (
      <ErrorScreen
        title="Ada yang tidak beres di halaman ini."
        body="Data Anda aman. Coba lagi; kalau masih terjadi, laporkan ke kami lewat WhatsApp. Pesan error di bawah ini ikut terkirim."
        error={error}
        onRetry={() => {
          this.hasRetried = true
          this.props.onRetry?.()
          this.setState({ error: null })
        }}
      />
    )
  }
}
