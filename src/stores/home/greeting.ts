/*
 * Picks a greeting with a matching icon and accent by the hour of the day.
 */
import type { HeaderAccent, IconName } from '../../ui';

interface Greeting {
  text: string;
  icon: IconName;
  accent: HeaderAccent;
}

/**
 * Each range includes its first hour and excludes its last: 11 is morning, 12 afternoon, 18
 * evening.
 */
export function greetingAt(hour: number): Greeting {
  if (hour >= 5 && hour < 12) {
    return { text: 'Good morning', icon: 'weather-sunny', accent: 'amber' };
  }
  if (hour >= 12 && hour < 18) {
    return { text: 'Good afternoon', icon: 'weather-partly-cloudy', accent: 'primary' };
  }
  // Takes 18 to 23 and also 0 to 4, so 3 at night still reads as evening.
  return { text: 'Good evening', icon: 'weather-night', accent: 'violet' };
}
