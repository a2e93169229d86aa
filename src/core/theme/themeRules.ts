import type { MobileAppPreferences } from '../records';
import { readableOn } from './contrast';

/**
 * What an event's preferences change in the app's look. Screens mark their elements with roles, such
 * as `nicButtonMajor`; at equal weight a later rule wins over an earlier one.
 */

type Rule = [preference: keyof MobileAppPreferences, roles: string, property: string, prefix?: string];

const BLUE = '#0b69d8';
/** The darkest of the app's own grounds. */
const SOFT_GROUND = '#f4f5f8';

const BANNERS = '.radiusBanner, .svgBanner, .rectangleBanner, .roundedRectangleBanner, .triangleBanner';

const RULES: Rule[] = [
  ['BackgroundColor', ':root', '--page-background'],
  ['PrimaryTextColor', ':root', '--accent'],
  ['NavigationActionBackGroundColor', ':root', '--toolbar-background'],
  ['NavigationActionTextColor', ':root', '--toolbar-text'],
  ['NavigationTitleBackGroundColor', ':root', '--toolbar-title'],
  ['PrimaryButtonBackGroundColor', ':root', '--primary-button-background'],
  ['PrimaryButtonTextColor', ':root', '--primary-button-text'],
  ['SecondaryButtonBackGroundColor', ':root', '--secondary-button-background'],
  ['SecondaryButtonTextColor', ':root', '--secondary-button-text'],

  ['NavigationActionBackGroundColor', '.toolbar', 'background'],
  ['NavigationActionTextColor', '.backButton, :where(.toolbar) button', 'color'],
  ['NavigationTitleBackGroundColor', '.navigationBar__title', 'color'],

  ['NavigationActionBackGroundColor', `${BANNERS}, .skewBanner__bg`, 'background'],
  ['NavigationTitleBackGroundColor', `${BANNERS}, .skewBanner`, 'color'],
  ['NavigationActionBackGroundColor', '.triangleBanner__bg', 'border-top', '50px solid '],

  ['PrimaryTextColor', '.vorlanTabPanel [role="tab"][aria-selected="true"]', 'border-bottom', '2px solid '],
  ['PrimaryTextColor', '.dateDataViewItemContainer.active .dateDataViewItem', 'border-bottom', '2px solid '],

  ['PrimaryButtonBackGroundColor', '.nbloader', 'color'],
  ['PrimaryButtonBackGroundColor', '.nicButtonMajor', 'background'],
  ['PrimaryButtonBackGroundColor', '.refreshButton', 'background-color'],
  ['PrimaryButtonBackGroundColor', '.nicButtonMajor', 'border', '2px solid '],
  ['PrimaryButtonTextColor', '.nicButtonMajor, .refreshButton', 'color'],
  ['SecondaryButtonBackGroundColor', '.nicButtonMinor', 'background'],
  ['SecondaryButtonTextColor', '.nicButtonMinor', 'border', '2px solid '],
  ['SecondaryButtonTextColor', '.nicButtonMinor', 'color'],
  ['PrimaryButtonTextColor', '.messageSendIcon', 'color'],
  ['PrimaryButtonBackGroundColor', '.messageButton', 'background-color'],

  ['PrimaryTextColor', '.toast-window', 'border-top', '5px solid '],
  ['NavigationActionBackGroundColor', '.toast-window-new-heading', 'background'],
  [
    'NavigationTitleBackGroundColor',
    '.toast-window-new-heading-text, .toast-window-new-close-button-icon, .toast-window-new-heading-icon',
    'color',
  ],

  ['NavigationActionBackGroundColor', '.sectionTitleNew, .sectionTitle', 'border-bottom', '2px solid '],
  ['NavigationActionBackGroundColor', '.navigationActionBackGroundColor', 'background'],
  ['NavigationActionBackGroundColor', '.contactDetailsIndicatorColor', 'color'],
  ['NavigationTitleBackGroundColor', '.navigationTitleBackGroundColor', 'color'],

  ['PrimaryTextColor', 'a, .defaultIconColor, .newButton, .infoButtonLabel', 'color'],
  ['PrimaryTextColor', '.carouselDot--active', 'background-color'],
  ['PrimaryTextColor', '.listGroupHeader', 'border-bottom', '2px solid '],
  ['PrimaryTextColor', '.defaultColor', 'color'],
  ['PrimaryTextColor', '.defaultBackground', 'background'],
];

const PICTURES = '.avatarIcon, .avatar, .centeredAvatar, .gamificationInfoImage, .iconBadgeItem, #myPhotoImage';
/** A button with a shape of its own, such as a round one, keeps it in a sheet, too. */
const BUTTONS = '.nicButtonMajor, .nicButtonMinor, :where(.actionSheet) button:where(:not(.tabStrip__tab))';
const SQUARES = '.desktop-button, .meetingHubTabButtonWrapper';

const CORNERS: [angles: MobileAppPreferences['Angles'], roles: string, radius: string][] = [
  ['VerySharp', `${PICTURES}, ${BUTTONS}, ${SQUARES}`, '0'],
  ['Sharp', '.iconBadgeItem', '.5em'],
  ['Rounded', PICTURES, '25%'],
  ['Rounded', `${BUTTONS}, ${SQUARES}`, '15px'],
  ['Round', `${PICTURES}, ${SQUARES}`, '50%'],
  ['Round', BUTTONS, '45px'],
];

/** The style text made from an event's preferences. */
export function themeRules(preferences: MobileAppPreferences) {
  const forText = { ...preferences, ...readableTexts(preferences) };
  // The accent's lines and marks say as much as its texts: which day is chosen, what is on now.
  const forOthers = { ...preferences, PrimaryTextColor: forText.PrimaryTextColor };
  const chosenFor = (property: string) => (property === 'color' || property.startsWith('--') ? forText : forOthers);
  return [
    ...fontRules(preferences),
    ...groundRules(preferences),
    ...RULES.map(([name, roles, property, prefix = '']) => rule(roles, property, chosenFor(property)[name], prefix)),
    ...CORNERS.map(([angles, roles, radius]) => angles === preferences.Angles && rule(roles, 'border-radius', radius)),
  ]
    .filter(Boolean)
    .join('\n');
}

/** Each colour of text against its ground. What the event leaves open is as in `base.css`. */
function readableTexts(preferences: MobileAppPreferences) {
  const toolbar = preferences.NavigationActionBackGroundColor || '#f7f7f9';
  const on = (ground: string | undefined, text: string | undefined, usual: string) => {
    const readable = readableOn(ground, text || usual);
    return readable === usual ? text : readable;
  };
  const { PrimaryButtonBackGroundColor, SecondaryButtonBackGroundColor } = preferences;
  return {
    PrimaryTextColor: on(SOFT_GROUND, preferences.PrimaryTextColor, BLUE),
    NavigationActionTextColor: on(toolbar, preferences.NavigationActionTextColor, BLUE),
    NavigationTitleBackGroundColor: on(toolbar, preferences.NavigationTitleBackGroundColor, '#17191f'),
    PrimaryButtonTextColor: on(PrimaryButtonBackGroundColor || BLUE, preferences.PrimaryButtonTextColor, '#fff'),
    SecondaryButtonTextColor: on(SecondaryButtonBackGroundColor, preferences.SecondaryButtonTextColor, BLUE),
  };
}

function fontRules({ FontOne }: MobileAppPreferences) {
  return [FontOne && rule('body', 'font-family', `${quoted(FontOne)}, system-ui, sans-serif`)];
}

/** What lies behind the home screen and the sign-in form. */
function groundRules({ BackgroundColor, PageBackGroundColor, BackgroundImage }: MobileAppPreferences) {
  const grounds = '.homeScreenContainer, .loginForm';
  const top = BackgroundColor || '#FFFFFF';
  return [
    rule(grounds, 'background-color', top),
    PageBackGroundColor && rule(grounds, 'background-image', `linear-gradient(${top}, ${PageBackGroundColor})`),
    BackgroundImage &&
      rule('.homeScreenContainer', 'background', `url(${quoted(BackgroundImage)}) center / cover no-repeat ${top}`),
  ];
}

/** The empty text when the value doesn't fit the property. */
function rule(roles: string, property: string, value: unknown, prefix = '') {
  const fitting = value && asRead(property.startsWith('--') ? 'color' : property, `${prefix}${value}`);
  return fitting ? `${roles} { ${property}: ${fitting}; }` : '';
}

/**
 * A value as the browser understands it, or nothing. An event's preference can't reach beyond its own
 * rule that way, not even with a comment or a bracket that it leaves open.
 */
function asRead(property: string, value: string) {
  const { style } = document.createElement('i');
  style.setProperty(property, value);
  return style.getPropertyValue(property);
}

const quoted = (text: string) => `"${CSS.escape(text)}"`;
