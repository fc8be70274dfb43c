#pragma once

#include "SavedValue.h"
#include "client/core/CannonLevel.h"
#include "client/core/ItemId.h"
#include "client/core/SkinId.h"

namespace Rivu {
// Saved values that several features use, and some of a single one that tests arrange. Data files name them, too, as "$name".
namespace Saved {
	inline const SavedValue<Text> NAME{"name"};
	// Whether the player's account began here. Others have played for a while, and see everything.
	inline const SavedValue<bool> NEWCOMER{"newcomer"};
	// The day of the last visit, by its number in ServerDay.
	inline const SavedValue<int64_t> LAST_VISIT_DAY{"lastVisitDay"};
	// Whether the player has visited the fan page, which brings a gift once.
	inline const SavedValue<bool> FAN_PAGE_SEEN{"fanPageSeen"};

	inline const SavedValue<int> BEST_CANNON{"bestCannon", CannonLevel::FIRST};
	// The cannon that was used last.
	inline const SavedValue<int> LAST_CANNON{"lastCannon", CannonLevel::FIRST};
	// The cannon's skin.
	inline const SavedValue<int> SKIN{"skin", SkinId::FIRST};
	// The skins that the player has unlocked.
	inline const SavedValue<std::vector<int>> SKINS{"skins"};
	// Rare cannons that have grown, {"109": 1}.
	inline const SavedValue<Json> GROWN_CANNONS{"grownCannons", Json::Object()};
	// The server id of the wings that the player wears, 0 for none.
	inline const SavedValue<ServerItemId> WORN_WINGS{"wornWings"};

	// Shots fired at fish tables.
	inline const SavedValue<int> SHOTS{"shots"};
	// How many fish the player has caught; CATCHES counts golden ones and bosses, too.
	inline const SavedValue<int> CATCHES{"catches"}, GOLDEN_CATCHES{"goldenCatches"}, BOSS_CATCHES{"bossCatches"};
	// Catches of fish that brought a weapon or a laser.
	inline const SavedValue<int> ARMED_CATCHES{"armedCatches"};
	// The lowest bet at the slot machine that was played last.
	inline const SavedValue<int> LOWEST_BET{"lowestBet"};

	// How many purchases were paid with money or coupons. Medals are won, and do not count.
	inline const SavedValue<int64_t> PURCHASES{"purchases"};
	// The sum of all purchases. The VIP level follows from it, see VipStatus.
	inline const SavedValue<int64_t> DOLLARS_PAID{"dollarsPaid"};
	// Whether a window has opened by itself in the slots hall since login: there is one for each visit.
	inline const SavedValue<bool> HALL_GREETED{"hallGreeted"};

	// When these offers end, in seconds since 1970. Each begins when the player first sees it.
	inline const SavedValue<int64_t> WHEEL_OFFER_ENDS{"wheelOfferEnds"}, WELCOME_PACK_ENDS{"welcomePackEnds"};
	inline const SavedValue<int64_t> FORGE_PACK_ENDS{"forgePackEnds"}, CANNON_PACK_ENDS{"cannonPackEnds"};
	// The level of the cannon pack that was offered last.
	inline const SavedValue<int> OFFERED_CANNON_PACK{"offeredCannonPack"};

	// The catches that count for each task of the regatta, {"1": 400}.
	inline const SavedValue<Json> REGATTA_CATCHES{"regattaCatches", Json::Object()};
	// The indices of claimed levels by the number of their growth gift, {"1": [0, 1]}. One with an entry was bought.
	inline const SavedValue<Json> GROWTH_GIFTS{"growthGifts", Json::Object()};
	// Golden balls for the pinball that were bought and have not fallen.
	inline const SavedValue<int> BOUGHT_BALLS{"boughtBalls"};
}
}
