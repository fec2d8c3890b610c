/** What the sample stores sell. `picture` names a file in `pictures/`. */
export interface Product {
  name: string;
  /**
   * For one unit, and above the cost in all the lists here.
   */
  price: number;
  /**
   * What one unit costs the store: Sugar 2 kg sells at 62 and costs 51, which leaves 11.
   */
  cost: number;
  /**
   * The level the lively sample ends with after its sales, not the one it starts from. The large
   * sample ignores it and draws its own. A few are 0, such as the AA Batteries, so that something
   * is sold out.
   */
  stock: number;
  /**
   * The level at which to order again. Some products lie below it on purpose of the sample, such
   * as Mango Juice with 4 of 10. Storage centers are stocked in multiples of it: 12 for White Rice
   * makes 48 at four times.
   */
  reorder: number;
  /**
   * A short code. Fractions of stock occur only with 'KG', such as 27.5 of Brown Beans; other
   * units are counted whole.
   */
  unit: string;
  /**
   * Eight digits kept as text. Related goods share a code, as the two breads and the biscuits do.
   */
  classCode: string;
  /**
   * Without the ending, which the drawing script adds as .png. It must be one of the names listed
   * there; products may share one, as both sorts of meal share 'grain'.
   */
  picture: string;
  /** A service is not counted in stock. */
  service?: boolean;
}

/**
 * A product as a line of a table. Four numbers stand side by side, so the compiler can't notice a
 * price and a cost that changed places. There is no column for services.
 */
type Row = readonly [
  name: string,
  price: number,
  cost: number,
  stock: number,
  reorder: number,
  unit: string,
  classCode: string,
  picture: string,
];

/**
 * Turns table lines into products by position; `service` stays absent, which means that the goods
 * are counted.
 */
const products = (rows: readonly Row[]): Product[] =>
  rows.map(([name, price, cost, stock, reorder, unit, classCode, picture]) => ({
    name,
    price,
    cost,
    stock,
    reorder,
    unit,
    classCode,
    picture,
  }));

/**
 * The order matters too: storage centers take, say, every second item, so a line put in between
 * changes what lies in them. Add new goods at the end to leave the rest as it is.
 */
export const GROCERIES: readonly Product[] = products([
  ['Breakfast Meal 10 kg', 145, 122, 38, 10, 'BG', '50221100', 'grain'],
  ['Roller Meal 25 kg', 260, 228, 21, 8, 'BG', '50221100', 'grain'],
  ['White Rice 2 kg', 72, 58, 44, 12, 'PA', '50221100', 'rice'],
  ['Brown Beans', 48.5, 36, 27.5, 10, 'KG', '50221100', 'seed'],
  ['Sugar 2 kg', 62, 51, 60, 20, 'PA', '50161500', 'sugar'],
  ['Table Salt 500 g', 9.5, 6, 85, 20, 'PA', '50161500', 'shaker'],
  ['Cooking Oil 750 ml', 46, 37.5, 52, 15, 'U', '50151500', 'oil'],
  ['Cooking Oil 2 l', 112, 94, 18, 10, 'U', '50151500', 'oil'],
  ['White Bread', 24, 19.5, 16, 10, 'U', '50181900', 'bread'],
  ['Brown Bread', 26, 21, 7, 8, 'U', '50181900', 'bread'],
  ['Ginger Biscuits', 14.5, 10, 72, 20, 'PA', '50181900', 'cookie'],
  ['Fresh Milk 500 ml', 17, 13, 34, 15, 'U', '50131700', 'milk'],
  ['Sour Milk 500 ml', 18.5, 14, 22, 10, 'U', '50131700', 'milk'],
  ['Butter 250 g', 58, 46, 12, 6, 'U', '50131700', 'cheese'],
  ['Eggs, tray of 30', 95, 80, 14, 5, 'U', '50131600', 'egg'],
  ['Tomatoes', 32, 20, 18.25, 8, 'KG', '50400000', 'carrot'],
  ['Onions', 28, 18, 24.5, 8, 'KG', '50400000', 'carrot'],
  ['Bananas', 25, 16, 12.75, 6, 'KG', '50300000', 'fruit'],
  ['Apples', 6, 3.8, 96, 30, 'U', '50300000', 'apple'],
  ['Dried Kapenta 250 g', 55, 41, 19, 8, 'PA', '50112000', 'fish'],
  ['Frozen Chicken', 118, 96, 11, 6, 'U', '50112000', 'chicken'],
  ['Cola 500 ml', 15, 11, 120, 36, 'U', '50202300', 'soda'],
  ['Orange Drink 500 ml', 15, 11, 98, 36, 'U', '50202300', 'soda'],
  ['Mineral Water 500 ml', 7, 4.2, 140, 48, 'U', '50202300', 'water'],
  ['Mango Juice 1 l', 34, 26, 4, 10, 'U', '50202300', 'juice'],
  ['Tea Bags, 100', 39, 30, 31, 10, 'BX', '50201700', 'tea'],
  ['Instant Coffee 100 g', 68, 54, 15, 6, 'U', '50201700', 'coffee'],
  ['Laundry Soap Bar', 22, 16.5, 64, 20, 'U', '47131800', 'soap'],
  ['Washing Powder 1 kg', 54, 43, 26, 10, 'PA', '47131800', 'bubbles'],
  ['Toothpaste 100 ml', 29, 22, 33, 10, 'U', '53131600', 'tooth'],
  ['AA Batteries, 4', 36, 25, 0, 8, 'PA', '26111700', 'battery'],
  ['Exercise Book', 8, 5.2, 150, 40, 'U', '44121700', 'book'],
  ['Ballpoint Pen', 4.5, 2.5, 180, 50, 'U', '44121700', 'pen'],
]);

/**
 * Key Cutting is written out as an object because a table line can't mark a service. Its stock and
 * reorder level are 0, and it stands last, so the goods before it keep their places.
 */
export const HARDWARE: readonly Product[] = [
  ...products([
    ['Cement 50 kg', 178, 156, 64, 20, 'BG', '30111600', 'cement'],
    ['Claw Hammer', 145, 104, 12, 4, 'U', '27111700', 'hammer'],
    ['Screwdriver Set', 98, 68, 9, 4, 'BX', '27111700', 'screwdriver'],
    ['Hand Saw', 132, 95, 6, 3, 'U', '27111700', 'saw'],
    ['Tape Measure 5 m', 65, 42, 17, 5, 'U', '27111700', 'ruler'],
    ['Wire Nails', 46, 34, 38.5, 10, 'KG', '31162000', 'nail'],
    ['Wood Screws, 100', 52, 37, 25, 8, 'BX', '31162000', 'nail'],
    ['White Paint 5 l', 385, 310, 11, 4, 'U', '31211500', 'paint'],
    ['Paint Roller', 58, 39, 14, 5, 'U', '31211500', 'roller'],
    ['Electrical Cable 2.5 mm', 14.5, 10, 320, 100, 'M', '26121600', 'cable'],
    ['LED Bulb 9 W', 32, 21, 75, 20, 'U', '39101600', 'bulb'],
    ['PVC Pipe 20 mm', 48, 35, 42, 12, 'U', '40171500', 'pipe'],
    ['Padlock 40 mm', 74, 50, 2, 5, 'U', '27111700', 'lock'],
  ]),
  {
    name: 'Key Cutting',
    price: 35,
    cost: 8,
    stock: 0,
    reorder: 0,
    unit: 'U',
    classCode: '72101500',
    picture: 'key',
    service: true,
  },
];

/**
 * Two of these call for new orders: Antiseptic has 3 with a reorder level of 6, and Toothbrush has
 * none left.
 */
export const MEDICINES: readonly Product[] = products([
  ['Paracetamol 500 mg, 20', 12, 6.5, 90, 25, 'BX', '51142000', 'pill'],
  ['Ibuprofen 200 mg, 20', 24, 15, 48, 15, 'BX', '51142000', 'pill'],
  ['Cough Syrup 100 ml', 46, 32, 19, 8, 'U', '51142000', 'bottle'],
  ['Oral Rehydration Salts', 5, 2.8, 130, 40, 'U', '51191900', 'water'],
  ['Vitamin C, 30', 58, 40, 22, 8, 'BX', '51191900', 'fruit'],
  ['Plasters, 20', 18, 11, 36, 10, 'BX', '42311500', 'bandage'],
  ['Crepe Bandage', 27, 17, 14, 6, 'U', '42311500', 'bandage'],
  ['Antiseptic 125 ml', 39, 27, 3, 6, 'U', '42311500', 'bottle'],
  ['Digital Thermometer', 110, 76, 5, 3, 'U', '42311500', 'thermometer'],
  ['Hand Sanitiser 250 ml', 42, 28, 25, 10, 'U', '53131600', 'soap'],
  ['Baby Soap', 21, 14, 31, 10, 'U', '53131600', 'soap'],
  ['Toothbrush', 15, 8.5, 0, 12, 'U', '53131600', 'tooth'],
]);
