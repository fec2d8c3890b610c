/**
 * Draws the pictures of the sample items: `npx tsx service/samples/drawPictures.ts [path of Chromium]`.
 * Only needed after a change here; the drawn files are kept in `pictures/`.
 */
import { readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { chromium } from '@playwright/test';

/** File name, icon and hue. */
const PICTURES: readonly (readonly [name: string, icon: string, hue: number])[] = [
  ['grain', 'sack', 38],
  ['rice', 'rice', 48],
  ['seed', 'seed', 20],
  ['sugar', 'cube-outline', 330],
  ['shaker', 'shaker-outline', 205],
  ['oil', 'bottle-tonic', 46],
  ['bread', 'bread-slice', 30],
  ['cookie', 'cookie', 24],
  ['milk', 'cup', 210],
  ['cheese', 'cheese', 45],
  ['egg', 'egg', 34],
  ['carrot', 'carrot', 16],
  ['fruit', 'fruit-citrus', 40],
  ['apple', 'food-apple', 355],
  ['fish', 'fish', 195],
  ['chicken', 'food-drumstick', 22],
  ['soda', 'bottle-soda-classic', 5],
  ['water', 'water', 200],
  ['juice', 'glass-cocktail', 36],
  ['tea', 'tea', 110],
  ['coffee', 'coffee', 18],
  ['soap', 'hand-wash', 170],
  ['bubbles', 'chart-bubble', 220],
  ['tooth', 'tooth', 185],
  ['battery', 'battery', 95],
  ['book', 'notebook', 245],
  ['pen', 'pen', 230],
  ['cement', 'wall', 215],
  ['hammer', 'hammer', 25],
  ['screwdriver', 'screwdriver', 12],
  ['saw', 'hand-saw', 200],
  ['ruler', 'tape-measure', 50],
  ['nail', 'screw-flat-top', 210],
  ['paint', 'format-paint', 265],
  ['roller', 'format-paint', 290],
  ['cable', 'cable-data', 225],
  ['bulb', 'lightbulb-on', 52],
  ['pipe', 'pipe', 190],
  ['lock', 'lock', 42],
  ['key', 'key-variant', 48],
  ['pill', 'pill', 340],
  ['bottle', 'medication', 15],
  ['bandage', 'bandage', 28],
  ['thermometer', 'thermometer', 0],
];

/**
 * Found through the package's own package.json, so the path holds wherever the package manager has
 * put the package.
 */
const iconSet = join(
  dirname(require.resolve('@expo/vector-icons/package.json')),
  'build/vendor/react-native-vector-icons',
);

/**
 * One page serves the whole list: each round replaces its content, waits for the font and takes
 * the screenshot, so the order of these steps matters.
 */
const draw = async (): Promise<void> => {
  // Maps an icon's name to its code point in the font read below; the two files must come from the
  // same package to match.
  const glyphs: Record<string, number> = JSON.parse(
    readFileSync(join(iconSet, 'glyphmaps/MaterialCommunityIcons.json'), 'utf8'),
  );
  // As base64 the font fits into the page's own style sheet, so the page has nothing to load from
  // disk or network.
  const font = readFileSync(join(iconSet, 'Fonts/MaterialCommunityIcons.ttf')).toString('base64');
  // The first argument after the script's path; left out, it is undefined and Playwright starts
  // its own Chromium.
  const browser = await chromium.launch({ executablePath: process.argv[2] });
  const page = await browser.newPage({ viewport: { width: 240, height: 240 } });
  for (const [name, icon, hue] of PICTURES) {
    const glyph = glyphs[icon];
    // A misspelt icon stops the run here instead of giving an empty picture; those drawn before it
    // are already written.
    if (!glyph) throw new Error(`There is no icon named ${icon}`);
    // One hue gives both colours, a pale ground and a darker icon: 38 for grain makes hsl(38 75%
    // 92%) behind hsl(38 62% 42%). The code point becomes a character through a numeric reference.
    await page.setContent(`<style>
      @font-face { font-family: icons; src: url(data:font/ttf;base64,${font}) }
      body { margin: 0; height: 240px; display: grid; place-items: center; font: 132px icons;
        background: hsl(${hue} 75% 92%); color: hsl(${hue} 62% 42%) }
    </style>&#${glyph};`);
    // The expression yields a promise, which evaluate waits for; without it the screenshot could
    // be taken before the icon font is applied.
    await page.evaluate('document.fonts.ready');
    await page.screenshot({ path: join(__dirname, 'pictures', `${name}.png`) });
  }
  // An open browser would keep the script from ending.
  await browser.close();
};

void draw();
