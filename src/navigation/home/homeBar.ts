import { signal } from '@preact/signals';
import type { ComponentType } from 'preact';

/**
 * What lies across the top of the home screen for as long as it matters, such as a place in a queue. The feature that
 * has something to show sets it, and takes it away.
 */
export const homeBar = signal<ComponentType | null>(null);
