package pembra.packages

import android.content.Context
import android.os.Build
import com.google.android.play.core.appupdate.AppUpdateManagerFactory
import com.google.android.play.core.install.model.UpdateAvailability
import expo.modules.kotlin.Promise
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** How this app was installed, and whether the store has a newer build of it. */
class AppUpdateModule : Module() {
  private val context: Context
    get() = appContext.reactContext ?: throw Exceptions.ReactContextLost()

  override fun definition() = ModuleDefinition {
    Name("AppUpdate")

    Function("installerPackageName") {
      installerPackageName()
    }

    Function("versionName") {
      context.packageManager.getPackageInfo(context.packageName, 0).versionName
    }

    AsyncFunction("checkPlayUpdate") { promise: Promise ->
      AppUpdateManagerFactory.create(context).appUpdateInfo
        .addOnSuccessListener { info ->
          val available = info.updateAvailability() == UpdateAvailability.UPDATE_AVAILABLE
          promise.resolve(mapOf("available" to available))
        }
        .addOnFailureListener { promise.resolve(null) }
    }
  }

  private fun installerPackageName(): String? {
    val packages = context.packageManager
    if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.R) {
      return packages.getInstallSourceInfo(context.packageName).installingPackageName
    }
    @Suppress("DEPRECATION")
    return packages.getInstallerPackageName(context.packageName)
  }
}
