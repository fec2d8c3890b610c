/*
 * Takes a picked picture through the type check, opening, size check, scaling to PNG and a check
 * of the written file. Refusals and failures while editing both end as a problem text, so the
 * caller gets either a logo or a problem.
 */
import { fileSize } from '../../platform/fileSize';
import { editPicture, type PickedPicture, type Size } from '../../platform/pictures';
import {
  fitWithin,
  isPhonePhoto,
  LOGO_MAX_SIDE,
  LOGO_TYPE_PROBLEM,
  LOGO_UNREADABLE,
  logoBytesProblem,
  logoShapeWarning,
  logoSizeProblem,
  logoTypeProblem,
} from './logoRules';

export interface PreparedLogo extends Size {
  uri: string;
  warning: string | null;
}

export type LogoResult = { logo: PreparedLogo } | { problem: string };

/** Makes a small PNG of the picked picture, or tells why it can't be printed on receipts. */
export async function prepareLogo(picked: PickedPicture): Promise<LogoResult> {
  const fileName = picked.fileName ?? picked.uri;
  const mimeType = picked.mimeType ?? '';
  const phonePhoto = isPhonePhoto(fileName, mimeType);
  // Phone photos skip this check, as only opening them shows whether this phone can read them.
  const typeProblem = phonePhoto ? null : logoTypeProblem(fileName, mimeType);
  if (typeProblem) return { problem: typeProblem };

  // The text for a failure while editing. A phone photo that won't open is blamed on its type;
  // once it has a real size it was readable, so later failures get the general text.
  let whatWentWrong = phonePhoto ? LOGO_TYPE_PROBLEM : LOGO_UNREADABLE;
  try {
    return await editPicture(picked.uri, async (picture) => {
      if (!(picture.width > 0 && picture.height > 0)) return { problem: whatWentWrong };
      whatWentWrong = LOGO_UNREADABLE;
      const sizeProblem = logoSizeProblem(picture);
      if (sizeProblem) return { problem: sizeProblem };
      const { uri, width, height } = await picture.saveAsPng(fitWithin(picture, LOGO_MAX_SIDE));
      // Measures the PNG just written, not the picked file, so a heavy photo can still pass.
      const bytesProblem = logoBytesProblem(await fileSize(uri));
      if (bytesProblem) return { problem: bytesProblem };
      return { logo: { uri, width, height, warning: logoShapeWarning(picture) } };
    });
  } catch {
    return { problem: whatWentWrong };
  }
}
