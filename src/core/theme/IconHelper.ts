import { isIpad } from '../device/isIpad';
import type { ComponentIcon, MobileAppPreferences } from '../records';
import { currentClasses } from './iconNames';

/** The style classes that draw a configured icon. */
export function getIconCss(icon: ComponentIcon | null | undefined): string | null {
  return icon?.CssClass ? fontAwesomeShim(icon.CssClass) : icon?.CssClassPro || null;
}

/** Turns "fa fa-" and a name of the icon font's fourth version into what the current font calls it. */
function fontAwesomeShim(cssClass: string): string {
  const oldName = cssClass.replace('fa fa-', '').replace(' (alias)', '');
  return currentClasses.get(oldName) ?? cssClass;
}

/** Offers the event's picture as the icon of a page kept on the device's home screen. */
export function addAppleTouchIcon(preferences: MobileAppPreferences) {
  const { picture, sizes } = chooseIcon(preferences);
  if (!picture) return;
  for (const link of document.querySelectorAll('link[rel*="apple-touch-icon"]')) link.remove();
  const link = document.createElement('link');
  link.rel = 'apple-touch-icon-precomposed';
  link.href = picture;
  if (sizes) link.setAttribute('sizes', sizes);
  document.head.append(link);
}

function chooseIcon({ Icon57, Icon72, Icon114, Icon144 }: MobileAppPreferences) {
  const isSharp = devicePixelRatio >= 2;
  if (isIpad()) return isSharp ? { picture: Icon144, sizes: '144x144' } : { picture: Icon72, sizes: '72x72' };
  return isSharp ? { picture: Icon114, sizes: '114x114' } : { picture: Icon57 };
}
