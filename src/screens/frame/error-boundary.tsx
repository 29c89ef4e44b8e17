import { Component, type ReactNode } from 'react'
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

  static getDerivedStateFromError(error: unknown) {
    return { error: toError(error) }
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
          this.props.onRetry?.()
          this.setState({ error: null })
        }}
      />
    )
  }
}
