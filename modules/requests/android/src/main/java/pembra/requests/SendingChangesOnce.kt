package pembra.requests

import okhttp3.Interceptor
import okhttp3.Request
import okhttp3.Response
import okhttp3.internal.http2.ConnectionShutdownException
import okhttp3.internal.http2.ErrorCode
import okhttp3.internal.http2.StreamResetException
import java.io.IOException
import java.net.ProtocolException

/**
 * When a line breaks or the service is busy, OkHttp sends a request again by itself. The service may have recorded a
 * change by then, and would record it twice.
 */
internal object SendingChangesOnce : Interceptor {
  override fun intercept(chain: Interceptor.Chain): Response {
    val request = chain.request()
    if (!request.changesSomething) return chain.proceed(request)
    try {
      val answer = chain.proceed(request)
      val asksAgain = answer.code == 408 || answer.code == 503
      // Told to wait, OkHttp leaves the next try to the app.
      return if (asksAgain) answer.newBuilder().header("Retry-After", "1").build() else answer
    } catch (e: IOException) {
      if (e.saysNothingWasDone) throw e
      // OkHttp never tries again after this kind of failure.
      throw ProtocolException(e.message).initCause(e)
    }
  }
}

internal val Request.changesSomething get() = method != "GET" && method != "HEAD"

/** A service that ends an HTTP/2 line, as when it restarts, names the requests that it hasn't looked at. */
private val IOException.saysNothingWasDone
  get() = this is ConnectionShutdownException || this is StreamResetException && errorCode == ErrorCode.REFUSED_STREAM
