/** A website as people write it, often without "http". */
export const WebsiteLink = ({ address }: { address: string }) => (
  <a href={websiteAddress(address)}>{getWebsiteDisplay(address)}</a>
);

export function getWebsiteDisplay(address: string | null | undefined) {
  return (address ?? '').replace(/\/$/, '').replace('https://', '').replace('http://', '');
}

export const websiteAddress = (address: string) => (/^https?:\/\//i.test(address) ? address : `http://${address}`);
