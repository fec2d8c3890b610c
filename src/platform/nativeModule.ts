import { requireOptionalNativeModule } from 'expo';

/**
 * One call into a native module of this app. A build may lack the module or the operation, and a
 * call may throw; each gives `fallback`.
 */
export function callNative<Module extends object, Answer>(
  name: string,
  call: (module: Module) => Answer | null | undefined,
  fallback: Answer,
): Answer {
  try {
    const module = requireOptionalNativeModule<Module>(name);
    return (module && call(module)) ?? fallback;
  } catch {
    return fallback;
  }
}

export const hasNativeModule = (name: string): boolean => callNative(name, () => true, false);
