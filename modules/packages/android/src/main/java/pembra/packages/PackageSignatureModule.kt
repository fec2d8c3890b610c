package pembra.packages

import android.content.pm.PackageInfo
import android.content.pm.PackageManager
import android.content.pm.Signature
import android.os.Build
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import java.security.MessageDigest

/** Who signed an installed package, and which version of it is installed. */
class PackageSignatureModule : Module() {
  private val packages: PackageManager
    get() = (appContext.reactContext ?: throw Exceptions.ReactContextLost()).packageManager

  override fun definition() = ModuleDefinition {
    Name("PackageSignature")

    Function("signingCertSha256") { packageName: String ->
      signers(packageName).map { sha256(it.toByteArray()) }
    }

    Function("packageVersion") { packageName: String ->
      installed(packageName, 0)?.let {
        // A number of the JavaScript side, which has no 64-bit whole numbers.
        mapOf("versionCode" to versionCode(it).toDouble(), "versionName" to it.versionName)
      }
    }
  }

  private fun installed(packageName: String, flags: Int): PackageInfo? =
    try {
      packages.getPackageInfo(packageName, flags)
    } catch (_: PackageManager.NameNotFoundException) {
      null
    }

  @Suppress("DEPRECATION")
  private fun signers(packageName: String): List<Signature> {
    val found = if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.P) {
      installed(packageName, PackageManager.GET_SIGNING_CERTIFICATES)?.signingInfo?.apkContentsSigners
    } else {
      installed(packageName, PackageManager.GET_SIGNATURES)?.signatures
    }
    return found?.toList().orEmpty()
  }

  @Suppress("DEPRECATION")
  private fun versionCode(info: PackageInfo): Long =
    if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.P) info.longVersionCode else info.versionCode.toLong()

  private fun sha256(bytes: ByteArray): String =
    MessageDigest.getInstance("SHA-256").digest(bytes).joinToString("") { "%02x".format(it) }
}
