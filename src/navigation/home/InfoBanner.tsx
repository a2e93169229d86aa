/*
 * Draws the banner with the event's two lines of text, in the shape and with the shadow that one
 * preference names together.
 */
import type { MobileAppPreferences } from '../../core/records';
import { Markup } from '../../ui/Markup';
import './InfoBanner.css';

/** The style class of each shape; each also comes with a shadow, as "ArcWithShadow". */
const SHAPES: Record<string, string> = {
  Arc: 'radiusBanner',
  Skew: 'skewBanner',
  Svg: 'svgBanner',
  Rectangle: 'rectangleBanner',
  RoundedRectangle: 'roundedRectangleBanner',
  Triangle: 'triangleBanner',
};

export function InfoBanner({ preferences }: { preferences: MobileAppPreferences }) {
  const { HomeScreenInfoStyle, TextLineOne, TextLineTwo } = preferences;
  // 'ArcWithShadow' becomes 'Arc' and so gets radiusBanner. A style that is missing or not in
  // SHAPES finds no class, and no banner is drawn.
  const shape = HomeScreenInfoStyle?.replace(/WithShadow$/, '') ?? '';
  const css = SHAPES[shape];
  if (!css) return null;
  // Shape and style differ here only if the suffix was cut off, as unknown styles have already
  // returned.
  const shadow = shape !== HomeScreenInfoStyle && 'homeScreenInfoContainer--shadow';
  return (
    <header class={['homeScreenInfoContainer', css, shadow].filter(Boolean).join(' ')}>
      {(shape === 'Skew' || shape === 'Triangle') && <div class={`${css}__bg`} />}
      <Markup as="h2" class="homeScreenInfoContainer__first" html={TextLineOne} />
      <Markup as="p" class="homeScreenInfoContainer__second" html={TextLineTwo} />
    </header>
  );
}
