import { currentClasses } from './iconNames';
import type { ComponentIcon, MobileAppPreferences } from './records';

/** The style classes that draw a configured icon. */
export function getIconCss(icon: ComponentIcon | null | undefined): string | null {
  return icon?.CssClass ? fontAwesomeShim(icon.CssClass) : icon?.CssClassPro || null;
}

/** Turns "fa fa-" and a name of the icon font's fourth version into what the current font calls it. */
export function fontAwesomeShim(cssClass: string): string {
  const oldName = cssClass.replace('fa fa-', '').replace(' (alias)', '');
  return currentClasses.get(oldName) ?? cssClass;
}

/** Offers the event's picture as the icon of a page kept on the device's home screen. */
export function addAppleTouchIcon(preferences: MobileAppPreferences) {
  const { Icon57, Icon72, Icon114, Icon144 } = preferences;
  const sharp = devicePixelRatio >= 2;
  const [phone, tablet] = sharp ? [Icon114, Icon144] : [Icon57, Icon72];
  const picture = isTablet() ? tablet : phone;
  const size = isTablet() ? (sharp ? '144x144' : '72x72') : sharp ? '114x114' : undefined;
  if (picture) addIcon(picture, size, true);
}

export function addIcon(href: string, sizes: string | undefined, precomposed: boolean) {
  for (const link of document.querySelectorAll('link[rel*="apple-touch-icon"]')) link.remove();
  const link = document.createElement('link');
  link.rel = precomposed ? 'apple-touch-icon-precomposed' : 'apple-touch-icon';
  link.href = href;
  if (sizes) link.setAttribute('sizes', sizes);
  document.head.append(link);
}

/** Newer iPads call themselves a Mac, which never has a touch screen. */
const isTablet = () =>
  /iPad/.test(navigator.userAgent) || (/Macintosh/.test(navigator.userAgent) && navigator.maxTouchPoints > 0);
