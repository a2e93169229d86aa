import type { MobileAppComponent, MobileAppConfiguration, MobileAppManifest, UserDetails } from '../../core/records';

/** A component's data that the device lacks. */
export interface Download {
  component: MobileAppComponent;
  storageId: string;
}

export interface Device {
  isNative: boolean;
  /** Whether the component's data in the cache comes from this blob. */
  holds(componentId: string, storageId: string): boolean;
}

/** What has changed on the platform, and the login-only components that this attendee may not read. */
export function chooseDownloads(manifest: MobileAppManifest, configuration: MobileAppConfiguration, device: Device) {
  const { MobileAppComponents, UserDetails } = configuration;
  const downloads: Download[] = [];
  const refused: MobileAppComponent[] = [];
  for (const { ComponentId, DataStorageId: storageId } of manifest.ComponentDataManifests) {
    const component = MobileAppComponents.find(({ Id }) => Id === ComponentId);
    if (!component || !isCached(component, device) || device.holds(ComponentId, storageId)) continue;
    if (component.RequiresLogin && !UserDetails) continue;
    if (component.RequiresLogin && !findKey(UserDetails, ComponentId)) refused.push(component);
    else downloads.push({ component, storageId });
  }
  return { downloads, refused };
}

/** The login-only data that a sign-in has opened. */
export function chooseSecureDownloads({ MobileAppComponents, UserDetails }: MobileAppConfiguration, device: Device) {
  return (UserDetails?.ComponentKeys ?? []).flatMap(({ ComponentId, DataStorageId: storageId }): Download[] => {
    const component = MobileAppComponents.find(({ Id }) => Id === ComponentId);
    if (!storageId || !component || !isCached(component, device) || device.holds(ComponentId, storageId)) return [];
    return [{ component, storageId }];
  });
}

/** What opens the component's data for this attendee. */
export function findKey(attendee: UserDetails | null | undefined, componentId: string) {
  return attendee?.ComponentKeys?.find(({ ComponentId }) => ComponentId === componentId)?.Key;
}

/** In a browser the speakers' screen reads its blob by itself. */
function isCached({ ComponentDataField, Type }: MobileAppComponent, { isNative }: Device) {
  return Boolean(ComponentDataField) && (isNative || Type !== 'Speakers');
}
