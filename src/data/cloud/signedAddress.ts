/** An address in the platform's storage with the signature that opens it: not to be logged. */
export function signedAddress(service: string, path: string, token: string) {
  return `${service.replace(/\/$/, '')}/${path}?${token.replace(/^\?/, '')}`;
}
