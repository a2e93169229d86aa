import type { EventContent } from './EventContent';

/** Those of every component of a type. */
export function recordsOf<Item>({ configuration, componentData }: EventContent, type: string) {
  const components = configuration.MobileAppComponents.filter(({ Type }) => Type === type);
  return components.flatMap(({ Id }) => (componentData[Id] ?? []) as Item[]);
}
