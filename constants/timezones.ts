/**
 * Lists cities by time zone and turns a zone id into a city's name. A helper builds the entries
 * and takes the English name from the id unless another one is given. When the module loads, the
 * groups are flattened once into a map by id, and both the set of known ids and the lookup of
 * names rest on that map. A city added to a group is therefore known to all of them without a
 * further step. Ids outside the list still get a readable name, made from the id itself.
 */
export interface TimezoneCity {
  /**
   * The key of the city in the map below, so it must occur only once across all groups. Of two
   * entries with the same id, the map would keep the later one, while the groups would still list
   * both.
   */
  iana: string;
  /**
   * The name for the locale `zh`. It has to be written out for each city, since the id can't
   * supply it. One entry may name two cities that share a zone, as 北京、上海 does.
   */
  zh: string;
  /**
   * The name for every locale other than `zh`. It is given explicitly where the id names another
   * place or lacks an accent: Asia/Kolkata appears as New Delhi, and America/Bogota as Bogotá.
   * Otherwise America/Halifax simply becomes Halifax.
   */
  en: string;
  /** More words by which a search finds the city. */
  search?: string;
}

/**
 * Cities that share an offset in winter may still differ in summer: America/Denver and
 * America/Phoenix are both in UTC-7, but only Denver changes its clocks. To calculate a local
 * time, use the id of the city and not the offset of its group.
 */
export interface TimezoneGroup {
  /** Distance from UTC in winter. Summer time is not included. */
  offset: string;
  /**
   * The order is not alphabetical. It carries over to the map and the set below, since both keep
   * the order in which entries were added.
   */
  cities: TimezoneCity[];
}

/** The last part of the id, with spaces: "Mexico City". */
export const nameOfZone = (iana: string): string => iana.split('/').at(-1)?.replaceAll('_', ' ') || iana;

/** The English name defaults to the one in the id. */
const city = (iana: string, zh: string, en = nameOfZone(iana), search?: string): TimezoneCity => ({
  iana,
  zh,
  en,
  ...(search && { search }),
});

/** Cities by their distance from UTC, from west to east. */
export const TIMEZONE_GROUPS: readonly TimezoneGroup[] = [
  { offset: 'UTC-11', cities: [city('Pacific/Pago_Pago', '帕果帕果')] },
  {
    offset: 'UTC-10',
    cities: [
      city('Pacific/Honolulu', '檀香山'),
      city('Pacific/Tahiti', '帕皮提', 'Papeete', '大溪地 Tahiti'),
    ],
  },
  { offset: 'UTC-9:30', cities: [city('Pacific/Marquesas', '马克萨斯群岛', 'Marquesas Islands')] },
  {
    offset: 'UTC-9',
    cities: [city('America/Anchorage', '安克雷奇'), city('America/Juneau', '朱诺')],
  },
  {
    offset: 'UTC-8',
    cities: [
      city('America/Los_Angeles', '洛杉矶', 'Los Angeles', '旧金山 西雅图 San Francisco Seattle'),
      city('America/Vancouver', '温哥华'),
    ],
  },
  {
    offset: 'UTC-7',
    cities: [
      city('America/Denver', '丹佛', 'Denver', '盐湖城 Salt Lake City'),
      city('America/Phoenix', '凤凰城'),
      city('America/Hermosillo', '埃莫西约'),
    ],
  },
  {
    offset: 'UTC-6',
    cities: [
      city('America/Chicago', '芝加哥', 'Chicago', '休斯顿 Houston'),
      city('America/Mexico_City', '墨西哥城'),
      city('America/Costa_Rica', '圣何塞', 'San José'),
    ],
  },
  {
    offset: 'UTC-5',
    cities: [
      city('America/New_York', '纽约', 'New York', '迈阿密 Miami'),
      city('America/Toronto', '多伦多'),
      city('America/Bogota', '波哥大', 'Bogotá'),
      city('America/Lima', '利马'),
    ],
  },
  {
    offset: 'UTC-4',
    cities: [
      city('America/Santiago', '圣地亚哥'),
      city('America/Caracas', '加拉加斯'),
      city('America/Halifax', '哈利法克斯'),
      city('America/La_Paz', '拉巴斯'),
    ],
  },
  {
    offset: 'UTC-3:30',
    cities: [city('America/St_Johns', '圣约翰斯', "St. John's", '纽芬兰 Newfoundland')],
  },
  {
    offset: 'UTC-3',
    cities: [
      city('America/Sao_Paulo', '圣保罗', 'São Paulo', '里约 巴西利亚 Rio Brasília'),
      city('America/Argentina/Buenos_Aires', '布宜诺斯艾利斯'),
      city('America/Montevideo', '蒙得维的亚'),
    ],
  },
  {
    offset: 'UTC-2',
    cities: [city('America/Noronha', '费尔南多迪诺罗尼亚', 'Fernando de Noronha')],
  },
  {
    offset: 'UTC-1',
    cities: [city('Atlantic/Azores', '亚速尔群岛'), city('Atlantic/Cape_Verde', '佛得角')],
  },
  {
    offset: 'UTC+0',
    cities: [
      city('UTC', '协调世界时'),
      city('Europe/London', '伦敦'),
      city('Europe/Dublin', '都柏林'),
      city('Europe/Lisbon', '里斯本'),
      city('Africa/Accra', '阿克拉'),
      city('Africa/Dakar', '达喀尔'),
      city('Africa/Casablanca', '卡萨布兰卡'),
    ],
  },
  {
    offset: 'UTC+1',
    cities: [
      city('Europe/Paris', '巴黎'),
      city('Europe/Berlin', '柏林'),
      city('Europe/Rome', '罗马'),
      city('Europe/Madrid', '马德里'),
      city('Europe/Amsterdam', '阿姆斯特丹'),
      city('Africa/Lagos', '拉各斯'),
      city('Africa/Algiers', '阿尔及尔'),
    ],
  },
  {
    offset: 'UTC+2',
    cities: [
      city('Africa/Cairo', '开罗'),
      city('Africa/Johannesburg', '约翰内斯堡'),
      city('Europe/Athens', '雅典'),
      city('Europe/Helsinki', '赫尔辛基'),
      city('Europe/Kyiv', '基辅'),
      city('Asia/Jerusalem', '特拉维夫', 'Tel Aviv', '耶路撒冷 Jerusalem'),
    ],
  },
  {
    offset: 'UTC+3',
    cities: [
      city('Europe/Moscow', '莫斯科'),
      city('Asia/Riyadh', '利雅得'),
      city('Africa/Nairobi', '内罗毕'),
      city('Europe/Istanbul', '伊斯坦布尔'),
      city('Asia/Amman', '安曼'),
      city('Asia/Qatar', '多哈', 'Doha'),
    ],
  },
  { offset: 'UTC+3:30', cities: [city('Asia/Tehran', '德黑兰')] },
  {
    offset: 'UTC+4',
    cities: [
      city('Asia/Dubai', '迪拜', 'Dubai', '阿布扎比 Abu Dhabi'),
      city('Asia/Baku', '巴库'),
      city('Asia/Tbilisi', '第比利斯'),
      city('Asia/Muscat', '马斯喀特'),
    ],
  },
  { offset: 'UTC+4:30', cities: [city('Asia/Kabul', '喀布尔')] },
  {
    offset: 'UTC+5',
    cities: [
      city('Asia/Karachi', '卡拉奇', 'Karachi', '伊斯兰堡 Islamabad'),
      city('Asia/Tashkent', '塔什干'),
      city('Asia/Yekaterinburg', '叶卡捷琳堡'),
      city('Asia/Almaty', '阿拉木图', 'Almaty', '阿斯塔纳 Astana'),
    ],
  },
  {
    offset: 'UTC+5:30',
    cities: [
      city(
        'Asia/Kolkata',
        '新德里',
        'New Delhi',
        '孟买 班加罗尔 金奈 加尔各答 Mumbai Bangalore Chennai Kolkata',
      ),
      city('Asia/Colombo', '科伦坡'),
    ],
  },
  { offset: 'UTC+5:45', cities: [city('Asia/Kathmandu', '加德满都', 'Kathmandu', '博卡拉 Pokhara')] },
  {
    offset: 'UTC+6',
    cities: [city('Asia/Dhaka', '达卡'), city('Asia/Omsk', '鄂木斯克'), city('Asia/Thimphu', '廷布')],
  },
  { offset: 'UTC+6:30', cities: [city('Asia/Yangon', '仰光', 'Yangon', '曼德勒 Mandalay')] },
  {
    offset: 'UTC+7',
    cities: [
      city('Asia/Bangkok', '曼谷'),
      city('Asia/Ho_Chi_Minh', '胡志明市', 'Ho Chi Minh City', '河内 Hanoi'),
      city('Asia/Jakarta', '雅加达'),
      city('Asia/Krasnoyarsk', '克拉斯诺亚尔斯克'),
      city('Asia/Phnom_Penh', '金边'),
    ],
  },
  {
    offset: 'UTC+8',
    cities: [
      city('Asia/Shanghai', '北京、上海', 'Beijing', '中国 China Shanghai'),
      city('Asia/Hong_Kong', '香港'),
      city('Asia/Singapore', '新加坡'),
      city('Asia/Manila', '马尼拉'),
      city('Asia/Kuala_Lumpur', '吉隆坡'),
      city('Asia/Taipei', '台北'),
      city('Australia/Perth', '珀斯'),
    ],
  },
  {
    offset: 'UTC+9',
    cities: [
      city('Asia/Tokyo', '东京', 'Tokyo', '大阪 Osaka'),
      city('Asia/Seoul', '首尔', 'Seoul', '釜山 Busan'),
      city('Asia/Pyongyang', '平壤'),
      city('Asia/Yakutsk', '雅库茨克'),
    ],
  },
  {
    offset: 'UTC+9:30',
    cities: [city('Australia/Darwin', '达尔文'), city('Australia/Adelaide', '阿德莱德')],
  },
  {
    offset: 'UTC+10',
    cities: [
      city('Australia/Sydney', '悉尼'),
      city('Australia/Melbourne', '墨尔本'),
      city('Australia/Brisbane', '布里斯班'),
      city('Asia/Vladivostok', '符拉迪沃斯托克'),
      city('Pacific/Guam', '关岛'),
    ],
  },
  { offset: 'UTC+10:30', cities: [city('Australia/Lord_Howe', '洛德豪岛', 'Lord Howe Island')] },
  {
    offset: 'UTC+11',
    cities: [
      city('Pacific/Noumea', '努美阿'),
      city('Pacific/Guadalcanal', '霍尼亚拉', 'Honiara'),
      city('Pacific/Efate', '维拉港', 'Port Vila'),
      city('Asia/Sakhalin', '萨哈林'),
    ],
  },
  {
    offset: 'UTC+12',
    cities: [
      city('Pacific/Auckland', '奥克兰'),
      city('Pacific/Fiji', '苏瓦', 'Suva'),
      city('Asia/Kamchatka', '堪察加'),
      city('Pacific/Tarawa', '塔拉瓦'),
    ],
  },
  { offset: 'UTC+12:45', cities: [city('Pacific/Chatham', '查塔姆群岛', 'Chatham Islands')] },
  {
    offset: 'UTC+13',
    cities: [
      city('Pacific/Apia', '阿皮亚', 'Apia', '萨摩亚 Samoa'),
      city('Pacific/Tongatapu', '努库阿洛法', "Nuku'alofa"),
    ],
  },
  {
    offset: 'UTC+14',
    cities: [city('Pacific/Kiritimati', '圣诞岛', 'Christmas Island', '基里巴斯 Kiribati')],
  },
];

/**
 * Holds the same objects as the groups, not copies, so a change to an entry would show in both.
 * The offset is lost in the flattening: an entry found here doesn't tell which group it came from.
 */
const CITIES = new Map(TIMEZONE_GROUPS.flatMap(({ cities }) => cities).map((entry) => [entry.iana, entry]));

/**
 * Ids must match to the letter, and other names of the same zone don't count: Asia/Kolkata is in
 * the set, Asia/Calcutta is not. An id that is absent can still be a valid zone, such as
 * Europe/Vienna, because the list holds only a selection.
 */
export const KNOWN_TIMEZONES: ReadonlySet<string> = new Set(CITIES.keys());

/**
 * Doesn't fail for an id outside the list, but falls back to the last part of the id in either
 * language: Europe/Vienna gives Vienna for `zh` and `en` alike. For a listed id such as
 * Asia/Kolkata, `zh` gives 新德里 and `en` gives New Delhi.
 */
export const lookupCityName = (iana: string, locale: string): string =>
  CITIES.get(iana)?.[locale === 'zh' ? 'zh' : 'en'] ?? nameOfZone(iana);
