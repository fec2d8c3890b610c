package pembra.requests

import android.app.Application
import android.content.Context
import com.facebook.react.modules.network.OkHttpClientProvider
import expo.modules.core.interfaces.ApplicationLifecycleListener
import expo.modules.core.interfaces.Package
import okhttp3.Call
import okhttp3.ConnectionPool
import okhttp3.Dispatcher
import okhttp3.EventListener
import java.io.File

/** How the app's requests are sent, whoever sends them. */
class RequestsPackage : Package {
  override fun createApplicationLifecycleListeners(context: Context): List<ApplicationLifecycleListener> = listOf(
    object : ApplicationLifecycleListener {
      override fun onCreate(application: Application) {
        // Earlier versions kept the service's answers there, for anyone to read. This client keeps none.
        File(application.cacheDir, "http-cache").deleteRecursively()
        OkHttpClientProvider.setOkHttpClientFactory {
          val lines = ConnectionPool()
          OkHttpClientProvider.createClientBuilder()
            .connectionPool(lines)
            // A sale must not wait for its turn behind lists that take long.
            .dispatcher(Dispatcher().apply { maxRequestsPerHost = 16 })
            .addNetworkInterceptor(SendingChangesOnce)
            .eventListenerFactory(object : EventListener.Factory {
              override fun create(call: Call) = LeavingSilentLine(lines)
            })
            .build()
        }
      }
    }
  )
}
