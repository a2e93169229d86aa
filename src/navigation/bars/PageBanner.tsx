/*
 * Draws the configured banner image, or nothing when there is none.
 */
import { getAppConfiguration, getMessage } from '../../core/app';

/**
 * Positions as flexbox values. A missing or unlisted position, such as `Center`, finds nothing
 * here and becomes `center`.
 */
const SIDES: Record<string, string> = { Left: 'flex-start', Right: 'flex-end' };

/** The event's own strip above every card. */
export function PageBanner({ shown }: { shown: boolean }) {
  const preferences = getAppConfiguration()?.MobileAppPreferences;
  if (!preferences?.PageBannerImage) return null;
  return (
    <div
      id="pageBannerToolbar"
      hidden={!shown}
      style={{
        background: preferences.PageBannerImageBackgroundColor,
        justifyContent: SIDES[preferences.PageBannerPosition ?? ''] ?? 'center',
      }}
    >
      <img class="pageBannerImage" src={preferences.PageBannerImage} alt={getMessage('Banner', 'Banner')} />
    </div>
  );
}
