// Ids of the items that the code itself knows. The table of all items is content/config/ct_item.
#pragma once

namespace Rivu {
struct Money {
	static constexpr int COINS = 101, DIAMONDS = 102, MEDALS = 103, COUPONS = 108;
};

struct ItemId {
	// Rewards of fish have ids of their own.
	static constexpr int NUMBER = 0, COIN = 1, DIAMOND = 2, CARD = 3, MINI_GAME_CARD = 4;

	static constexpr int LOCK = 3101, FREEZE = 3102, SUMMON = 3103, FURY = 3104, LASER1 = 3106, LASER2 = 3107, LASER3 = 3108, LASER4 = 3109,
						 LASER5 = 3553, NBOMB = 3110, SUPER_NBOMB = 3126, DRILL = 6001;

	// For the forge. CRYSTALS stands for all four colours where they are shown as one item.
	static constexpr int CRYSTAL_PURPLE = 3111, CRYSTAL_BLUE = 3112, CRYSTAL_YELLOW = 3113, CRYSTAL_RED = 3114, CRYSTAL_RAW = 3115,
						 CRYSTALS = 3511;

	// Cannons: Dragonhead, Thunderer, and that of the God of Wealth. The treasure cannon comes with the first purchase. The core makes the
	// Guardian grow.
	static constexpr int DRAGON_BATTERY = 3123, LASER_BATTERY = 3129, CAISHENPAO = 3550, VIOLET_WAVE = 3541, BLUE_TIDE = 3542,
						 GUARDIAN = 3543, HORNET = 3544, TREASURE = 3545, NORMAL_RICEDUMPLING = 3124, GUARDIAN_CORE = NORMAL_RICEDUMPLING;

	// Wings are lent by the hour; wings from a box are permanent.
	static constexpr int WING_TIME = 3901, WING_WIND = 3902, WING_LIGHT = 3903, WING_FIRE = 3904, WING_ICE = 3905, WING_ROYAL = 3906,
						 WING_BUTTERFLY = 3907, WING_DRAGON = 3908, WING_ANGEL = 3909, WING_PHOENIX = 3910, LAST_WING = 3999;
	static constexpr int WINGBOX_ICE = 3521, WINGBOX_BUTTERFLY = 3522, WINGBOX_DRAGON = 3523, WINGBOX_ANGEL = 3524, WINGBOX_PHOENIX = 3525,
						 WINGBOX_LIGHT = 3526;

	// Relics of the player's own, then those that are only won.
	static constexpr int RELIC_BELL = 3554, RELIC_BASIN = 3555, RELIC_WING = 3556;
	static constexpr int ARTIFACT_1 = 3179, ARTIFACT_2 = 3180, ARTIFACT_3 = 3181, ARTIFACT_4 = 3182, ARTIFACT_5 = 3183;

	static constexpr int LASERBOX1 = 3516, LASERBOX2 = 3517, LASERBOX3 = 3518, LASERBOX4 = 3519, NORMAL_BOX = 3127, SUPER_BOX = 3128;

	// Items for events: torpedoes, the corsair's rudder, the island's dice, golden balls of the pinball, fragments of bosses, the
	// feast's cookies, hammers for eggs, coins of jade and for wishes.
	static constexpr int TORPEDO_SHARK = 3122, COMPASS = 3559, MONOPOLY_DICE = 3564, GANGZHU = 3588, FRAGMENT_ALI = 3578,
						 FRAGMENT_NEZHA = 3579, FRAGMENT_ZHUBAJIE = 3580, FRAGMENT_SUNWUKONG = 3581, COOKIE = 3590,
						 ANNIVERSARY_YUQUAN = 3144, CHRISTMAS_YUBI = 3146, WISHING_COIN = 3500, WISHCONCH = 3532, SUPER_RICEDUMPLING = 3125,
						 VALENTINE = 3134;

	static constexpr int MONTH_CARD = 3088, WELCOME_GIFT = 3089, SHOP_RESET_CARD = 3133, UNION_HORN = 3135;

	static constexpr bool IsLaser(int id) { return id >= LASER1 && id <= LASER4; }
	// Any of the four colours.
	static constexpr bool IsCrystal(int id) { return id >= CRYSTAL_PURPLE && id <= CRYSTAL_RED; }
	static constexpr bool IsWing(int id) { return id >= WING_TIME && id <= LAST_WING; }
	static constexpr bool IsRelic(int id) { return id >= RELIC_BELL && id <= RELIC_WING; }

	// Servers add this offset to item ids, and so do the templates of wings.
	static constexpr int SERVER = 10000;
};

// The server's name for an item: "item:13101" for ItemId::LOCK.
template <int id> inline constexpr char ITEM_NAME[] = {
	'i', 't', 'e', 'm', ':', '1', '0' + id / 1000, '0' + id / 100 % 10, '0' + id / 10 % 10, '0' + id % 10, 0};
}
