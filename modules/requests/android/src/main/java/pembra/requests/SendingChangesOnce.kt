package pembra.requests

import okhttp3.Interceptor
import okhttp3.RequestBody
import okhttp3.RequestBody.Companion.toRequestBody
import okio.BufferedSink

/**
 * When a line breaks or the service is busy, OkHttp sends a request again by itself. The service may have recorded the
 * change by then, and would record it twice. OkHttp leaves alone what has a body that can be sent only once.
 */
internal object SendingChangesOnce : Interceptor {
  override fun intercept(chain: Interceptor.Chain) = chain.request().let { request ->
    val changesNothing = request.method == "GET" || request.method == "HEAD"
    chain.proceed(
      if (changesNothing) request
      else request.newBuilder().method(request.method, SentOnce(request.body ?: NOTHING)).build()
    )
  }

  private val NOTHING = ByteArray(0).toRequestBody()
}

private class SentOnce(private val body: RequestBody) : RequestBody() {
  override fun isOneShot() = true
  override fun contentType() = body.contentType()
  override fun contentLength() = body.contentLength()
  override fun writeTo(sink: BufferedSink) = body.writeTo(sink)
}
