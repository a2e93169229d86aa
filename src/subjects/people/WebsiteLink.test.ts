import { expect, it } from 'vitest';
import { websiteAddress } from './WebsiteLink';

it.each([
  ['example.org', 'http://example.org'],
  ['https://example.org', 'https://example.org'],
  ['HTTPS://EXAMPLE.ORG', 'HTTPS://EXAMPLE.ORG'],
  ['example.org/?from=http://other.org', 'http://example.org/?from=http://other.org'],
  ['javascript:alert("http")', 'http://javascript:alert("http")'],
])('links %s as %s', (address, href) => {
  expect(websiteAddress(address)).toBe(href);
});
