package pembra.requests

import okhttp3.Call
import okhttp3.Connection
import okhttp3.ConnectionPool
import okhttp3.EventListener
import okhttp3.Protocol
import okhttp3.internal.connection.RealConnection
import java.io.IOException
import java.net.SocketTimeoutException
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
    // OkHttp passes over a closed line, and takes another one.
    if (call.request().changesSomething && connection.hasEnded()) connection.socket().close()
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

/**
 * Whether the service has closed this line. OkHttp looks only after ten idle seconds, but many services close sooner;
 * a change would get lost on it, as it isn't sent again. HTTP/2 listens all the time, and knows.
 */
private fun Connection.hasEnded(): Boolean {
  if (protocol() != Protocol.HTTP_1_1) return false
  val socket = socket()
  return try {
    val usual = socket.soTimeout
    socket.soTimeout = 1
    try {
      socket.getInputStream().read()
      true // Before anything was asked, only a last word can come.
    } catch (_: SocketTimeoutException) {
      false
    } finally {
      socket.soTimeout = usual
    }
  } catch (_: IOException) {
    true
  }
}
