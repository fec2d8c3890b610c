package pembra.requests

import okhttp3.Interceptor
import okhttp3.Response
import java.io.IOException
import java.net.ProtocolException

/**
 * When a line breaks or the service is busy, OkHttp sends a request again by itself. The service may have recorded a
 * change by then, and would record it twice.
 */
internal object SendingChangesOnce : Interceptor {
  override fun intercept(chain: Interceptor.Chain): Response {
    val request = chain.request()
    if (request.method == "GET" || request.method == "HEAD") return chain.proceed(request)
    try {
      val answer = chain.proceed(request)
      val asksAgain = answer.code == 408 || answer.code == 503
      // Told to wait, OkHttp leaves the next try to the app.
      return if (asksAgain) answer.newBuilder().header("Retry-After", "1").build() else answer
    } catch (e: IOException) {
      // OkHttp never tries again after this kind of failure.
      throw ProtocolException(e.message).initCause(e)
    }
  }
}
