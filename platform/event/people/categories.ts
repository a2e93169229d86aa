/*
 * Defines the categories of attendees with their badge colours, as a list of records and as a
 * lookup by name that people's records use.
 */
import { idOf } from '../ids';

const CATEGORIES = {
  Delegate: { text: '#17443A', ground: '#D9EBD3' },
  Speaker: { text: '#FFFFFF', ground: '#A63F22' },
  Exhibitor: { text: '#3A2700', ground: '#F2C76E' },
  Student: { text: '#FFFFFF', ground: '#1F5F7A' },
  Crew: { text: '#FFFFFF', ground: '#17443A' },
};

export type CategoryName = keyof typeof CATEGORIES;

export const ALL_CATEGORIES = (Object.keys(CATEGORIES) as CategoryName[]).map((name) => ({
  RegistrationTypeGroupId: idOf(`category ${name}`),
  Name: name,
  BackgroundColor: CATEGORIES[name].ground,
  TextColor: CATEGORIES[name].text,
}));

/**
 * A list, because records hold their categories as one; for a CategoryName it has exactly one
 * element.
 */
export const categoriesOf = (name: CategoryName) => ALL_CATEGORIES.filter((category) => category.Name === name);
