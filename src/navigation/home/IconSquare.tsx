import type { MobileAppConfiguration } from '../../core/records';
import { hexToRgb, rbgToRgba } from '../../core/theme/colours';
import { readableOn } from '../../core/theme/contrast';
import * as IconHelper from '../../core/theme/IconHelper';
import { EntryBadge } from '../entries/EntryMarks';
import type { Entry, IconColours } from '../entries/entries';

/** The part of the ground's colour that its upper end keeps, so that the square seems lit from above. */
const LIT_OPACITY = 0.6;

export function groundOf({ component, colours }: Entry, configuration: MobileAppConfiguration) {
  const { CustomIcon, CustomIconDataUri } = component.Icon ?? {};
  if (CustomIcon && CustomIconDataUri) return { backgroundImage: `url(${JSON.stringify(CustomIconDataUri)})` };
  return { borderColor: colours.border, backgroundImage: shade(colours, configuration) };
}

/** The colour of an entry's name. What a picture behind it looks like, only the organiser knows. */
export function labelColourOf({ colours }: Entry, { MobileAppPreferences: preferences }: MobileAppConfiguration) {
  const { BackgroundImage, BackgroundColor, PageBackGroundColor } = preferences;
  if (BackgroundImage) return colours.text;
  return readableOn(BackgroundColor, readableOn(PageBackGroundColor || BackgroundColor, colours.text));
}

function shade({ background }: IconColours, configuration: MobileAppConfiguration) {
  const rgb = hexToRgb(background);
  return rgb ? `linear-gradient(${rbgToRgba(rgb, LIT_OPACITY, configuration)}, ${rbgToRgba(rgb, 1)})` : undefined;
}

/** The icon on its square, with the badge at the corner. An organiser's own picture takes the icon's place. */
export function Glyph({ entry }: { entry: Entry }) {
  const { component, colours } = entry;
  const { Icon } = component;
  return (
    <>
      <i
        class={`desktop-button-icon ${IconHelper.getIconCss(Icon) ?? ''}`}
        style={{ color: colours.icon, opacity: Icon?.CustomIcon ? 0 : undefined }}
        aria-hidden="true"
      />
      <EntryBadge entry={entry} />
    </>
  );
}
