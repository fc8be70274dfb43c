// Ids of the items that the code itself knows. The table of all items is content/config/ct_item.
#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// The number of an item in requests and messages. Servers number items anew, and so do the templates of wings. 0 is none here and there.
enum class ServerItemId : int {};

// The server calls coupons "conch", and medals "coupon" or "medal".
struct CurrencyId {
	static constexpr int COINS = 101;
	static constexpr int DIAMONDS = 102;
	static constexpr int MEDALS = 103;
	static constexpr int COUPONS = 108;
};

struct ItemId {
	// Messages of a catch number money anew, as the scripts know it that hear of the catch. The code has CurrencyId for it: see FromCatch.
	enum class InCatch : int { COIN = 1, DIAMOND = 2 };
	using enum InCatch;
	// Only a catch brings these.
	static constexpr int NUMBER = 0;
	static constexpr int CARD = 3;
	static constexpr int MINI_GAME_CARD = 4;
	static constexpr bool IsOnlyInCatch(int id) { return id >= NUMBER && id <= MINI_GAME_CARD; }

	// Skills and weapons at the tables.
	static constexpr int LOCK = 3101;
	static constexpr int FREEZE = 3102;
	static constexpr int SUMMON = 3103;
	static constexpr int FURY = 3104;
	static constexpr int LASER1 = 3106;
	static constexpr int LASER2 = 3107;
	static constexpr int LASER3 = 3108;
	static constexpr int LASER4 = 3109;
	static constexpr int LASER5 = 3553;
	static constexpr int NBOMB = 3110;
	static constexpr int SUPER_NBOMB = 3126;
	static constexpr int DRILL = 6001;

	// The forge takes these crystals.
	static constexpr int CRYSTAL_PURPLE = 3111;
	static constexpr int CRYSTAL_BLUE = 3112;
	static constexpr int CRYSTAL_YELLOW = 3113;
	static constexpr int CRYSTAL_RED = 3114;
	static constexpr int CRYSTAL_RAW = 3115;
	// All four colours, where they are shown as one item.
	static constexpr int CRYSTALS = 3511;

	// Cannons.
	static constexpr int DRAGON_BATTERY = 3123; // the Dragonhead
	static constexpr int LASER_BATTERY = 3129; // the Thunderer
	static constexpr int CAISHENPAO = 3550; // that of the God of Wealth
	static constexpr int VIOLET_WAVE = 3541;
	static constexpr int BLUE_TIDE = 3542;
	static constexpr int GUARDIAN = 3543;
	static constexpr int HORNET = 3544;
	static constexpr int TREASURE = 3545; // comes with the first purchase
	static constexpr int NORMAL_RICEDUMPLING = 3124;
	static constexpr int GUARDIAN_CORE = NORMAL_RICEDUMPLING; // makes the Guardian grow

	// Wings are lent by the hour.
	static constexpr int WING_TIME = 3901;
	static constexpr int WING_WIND = 3902;
	static constexpr int WING_LIGHT = 3903;
	static constexpr int WING_FIRE = 3904;
	static constexpr int WING_ICE = 3905;
	static constexpr int WING_ROYAL = 3906;
	static constexpr int WING_BUTTERFLY = 3907;
	static constexpr int WING_DRAGON = 3908;
	static constexpr int WING_ANGEL = 3909;
	static constexpr int WING_PHOENIX = 3910;
	static constexpr int LAST_WING = 3999;
	// Wings from a box are permanent.
	static constexpr int WINGBOX_ICE = 3521;
	static constexpr int WINGBOX_BUTTERFLY = 3522;
	static constexpr int WINGBOX_DRAGON = 3523;
	static constexpr int WINGBOX_ANGEL = 3524;
	static constexpr int WINGBOX_PHOENIX = 3525;
	static constexpr int WINGBOX_LIGHT = 3526;

	// Relics that the player keeps.
	static constexpr int RELIC_BELL = 3554;
	static constexpr int RELIC_BASIN = 3555;
	static constexpr int RELIC_WING = 3556;
	// Relics that are only won.
	static constexpr int ARTIFACT_1 = 3179;
	static constexpr int ARTIFACT_2 = 3180;
	static constexpr int ARTIFACT_3 = 3181;
	static constexpr int ARTIFACT_4 = 3182;
	static constexpr int ARTIFACT_5 = 3183;

	static constexpr int LASERBOX1 = 3516;
	static constexpr int LASERBOX2 = 3517;
	static constexpr int LASERBOX3 = 3518;
	static constexpr int LASERBOX4 = 3519;
	static constexpr int NORMAL_BOX = 3127;
	static constexpr int SUPER_BOX = 3128;

	// Items for events.
	static constexpr int TORPEDO_SHARK = 3122;
	static constexpr int COMPASS = 3559; // the corsair's rudder
	static constexpr int MONOPOLY_DICE = 3564; // the island's
	static constexpr int GANGZHU = 3588; // a golden ball of the pinball
	static constexpr int FRAGMENT_ALI = 3578;
	static constexpr int FRAGMENT_NEZHA = 3579;
	static constexpr int FRAGMENT_ZHUBAJIE = 3580;
	static constexpr int FRAGMENT_SUNWUKONG = 3581;
	static constexpr int COOKIE = 3590;
	static constexpr int ANNIVERSARY_YUQUAN = 3144;
	static constexpr int CHRISTMAS_YUBI = 3146;
	static constexpr int WISHING_COIN = 3500;
	static constexpr int WISHCONCH = 3532;
	static constexpr int SUPER_RICEDUMPLING = 3125;
	static constexpr int VALENTINE = 3134;

	static constexpr int MONTH_CARD = 3088;
	static constexpr int WELCOME_GIFT = 3089;
	static constexpr int SHOP_RESET_CARD = 3133;
	static constexpr int UNION_HORN = 3135;

	// Neither money nor a reward of fish: the tables number items from 1001 on.
	static constexpr bool IsItem(int id) { return id > 1000; }
	// The four kinds in the lottery, without LASER5.
	static constexpr bool IsLaser(int id) { return id >= LASER1 && id <= LASER4; }
	// 1 to 4, as texts and pictures count them.
	static constexpr int LaserNumber(int id) { return id - LASER1 + 1; }
	static constexpr int LaserWithNumber(int number) { return LASER1 + number - 1; }
	// Any of the four colours.
	static constexpr bool IsCrystal(int id) { return id >= CRYSTAL_PURPLE && id <= CRYSTAL_RED; }
	static constexpr bool IsWing(int id) { return id >= WING_TIME && id <= LAST_WING; }
	static constexpr bool IsRelic(int id) { return id >= RELIC_BELL && id <= RELIC_WING; }

	// Money of a catch as everything else numbers it, and back. Other items keep their numbers.
	static constexpr int FromCatch(int id) { return id == int(COIN) ? CurrencyId::COINS : id == int(DIAMOND) ? CurrencyId::DIAMONDS : id; }
	static constexpr int ToCatch(int id) { return id == CurrencyId::COINS ? int(COIN) : id == CurrencyId::DIAMONDS ? int(DIAMOND) : id; }

	static constexpr ServerItemId ToServer(int id) { return ServerItemId(id ? id + SERVER_OFFSET : 0); }
	// As servers and the templates of wings spell it: "13101"
	static Text ServerText(int id) { return std::to_string(int(ToServer(id))); }

	// Some messages have the tables' number for money.
	static constexpr int FromServer(ServerItemId serverId)
	{
		const int id = int(serverId);
		return id > SERVER_OFFSET ? id - SERVER_OFFSET : id;
	}

	static constexpr int SERVER_OFFSET = 10000;
};

constexpr char DigitOfServerId(int id, int place) { return char('0' + int(ItemId::ToServer(id)) / place % 10); }

// The server's name for an item: "item:13101" for ItemId::LOCK.
template <int id> requires(int(ItemId::ToServer(id)) < 100'000) inline constexpr char ITEM_NAME[] = {'i', 't', 'e', 'm', ':',
	DigitOfServerId(id, 10'000), DigitOfServerId(id, 1000), DigitOfServerId(id, 100), DigitOfServerId(id, 10), DigitOfServerId(id, 1), 0};
}
