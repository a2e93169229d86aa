/*
 * Shows a website's address as a link that opens through openWindow instead of the browser's own
 * navigation.
 */
import { openWindow } from '../../core/device/documents';
import { getWebsiteDisplay } from '../../core/Helper';

/** A website as people write it, often without "http". */
export function WebsiteLink({ address }: { address: string }) {
  const href = websiteAddress(address);
  return (
    <a
      href={href}
      onClick={(event) => {
        event.preventDefault();
        openWindow(href);
      }}
    >
      {getWebsiteDisplay(address)}
    </a>
  );
}

/**
 * The scheme is matched in any case; an address without one gets "http".
 */
export const websiteAddress = (address: string) => (/^https?:\/\//i.test(address) ? address : `http://${address}`);
