package pembra.requests

import okhttp3.Call
import okhttp3.Connection
import okhttp3.ConnectionPool
import okhttp3.EventListener
import okhttp3.internal.connection.RealConnection
import java.util.concurrent.TimeUnit

/**
 * Watches one request. A dead line never says so, and OkHttp goes on using it after a request on it was given up, so
 * that all later ones would wait in vain, too. They take a new line; what still comes on the old one may come.
 */
internal class LeavingSilentLine(private val lines: ConnectionPool) : EventListener() {
  private val beganAt = System.nanoTime()

  @Volatile
  private var line: RealConnection? = null

  override fun connectionAcquired(call: Call, connection: Connection) {
    line = connection as RealConnection
  }

  override fun canceled(call: Call) {
    if (System.nanoTime() - beganAt < SILENCE) return
    line?.let { synchronized(it) { it.noNewExchanges = true } }
    lines.evictAll()
  }

  private companion object {
    /** Shorter than any time limit of the app. What ends sooner isn't wanted any more, like a picture scrolled away. */
    val SILENCE = TimeUnit.SECONDS.toNanos(5)
  }
}
