/*
 * Checks how launch parameters are read from the page's address, the device's storage and deep
 * links. Storage is emptied before each case, because a stored event changes the answers.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { getQueryString, getQueryStringFromUrl } from './app';

/**
 * Changes `location.search` without loading the page, which would end the run.
 */
const open = (query: string) => history.replaceState(null, '', `/${query}`);

describe('launch parameters', () => {
  beforeEach(() => localStorage.clear());

  // A plus becomes a blank before the escapes are decoded, so "%2B" survives as a plus. The first
  // of two equal names wins.
  it.each([
    ['?eventSlug=a+b%2Bc', 'a b+c'],
    ['?EVENTSLUG=a', ''],
    ['?eventSlug=100%', '100%'],
    ['?x=1&eventSlug=a&eventSlug=b#eventSlug=c', 'a'],
  ])('reads %s', (query, value) => {
    open(query);
    expect(getQueryString('eventSlug')).toBe(value);
  });

  it('falls back on the stored value only when the parameter is absent and an event is known', () => {
    localStorage.setItem('nativeapp-EventSlug', 'stored');
    open('');
    expect(getQueryString('eventSlug')).toBe('');
    localStorage.setItem('nativeapp-AttendeeAppConfigurationId', 'ab');
    expect(getQueryString('eventSlug')).toBe('stored');
    expect(getQueryString('appCode')).toBe('');
    // Present but empty still counts as given, so the stored value stays out.
    open('?eventSlug=');
    expect(getQueryString('eventSlug')).toBe('');
  });

  it('reads deep links without regard to case and leaves their values raw', () => {
    expect(getQueryStringFromUrl('appCode', 'event://open?x=1&APPCODE=a%20b#c')).toBe('a%20b');
    expect(getQueryStringFromUrl('appCode', 'event://open')).toBeNull();
  });
});
