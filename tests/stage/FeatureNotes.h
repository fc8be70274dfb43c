#pragma once

#include "Account.h"

namespace Rivu {
// What single features of the sandbox remember of a player, for tests that begin in the middle of one. Notes.h and Staging.h have the
// notes that are known everywhere.
namespace FeatureNotes {
	inline const Note<int64_t> LAST_VISIT{"lastVisit"}, FIRST_DAY{"firstDay"};
	inline const Note<int> FAN_PAGE_SEEN{"fanpage"};
	inline const Note<Json> LETTERS{"letters"}, OPEN_ORDERS{"orders"}, PAID_ORDERS{"paid"};

	// Gifts and events of the calendar.
	inline const Note<Json> MONTH_CARD{"card"}, CALENDAR{"calendar"}, FESTIVAL{"festival"}, FEAST{"feast"};
	inline const Note<Json> SEASON{"season"}, PEARLS{"pearls"}, REGATTA_CATCHES{"races"}, SHARK_HUNT{"hunt"};
	inline const Note<Json> TOP_UP_GIFT{"topUpGift"}, JOURNEY{"journey"}, FREE_COINS{"freeCoins"}, SLOTS_DICE{"slotsDice"};
	inline const Note<int> GOLDEN_BALLS{"goldenBalls"};
	// When the offers end that begin once the player has seen them: relief, the welcome pack, the pack and the gift for the cannon.
	inline const Note<int64_t> OFFER_ENDS[]{{"doleEnd"}, {"welcomePackEnds"}, {"privilegePackEnds"}, {"giftEnds"}};
	inline const Note<int> OFFERED_GIFT{"giftOffered"};

	// Tasks at the machines.
	inline const Note<Json> DAILY_DASH{"dash"}, MISSIONS{"missions"}, FORTUNE_QUEST{"quest"};

	// At the tables.
	inline const Note<int> NEWBIE_TASK{"newbieTask"}, NEWBIE_PROGRESS{"newbieDone"};
	// How often the player may still play the card game.
	inline const Note<int> CARD_GAMES{"cards"};
	inline const Note<int> LOTTERY_FISH{"lotteryFishNum"};
	inline const Note<int64_t> LOTTERY_POOL{"lotteryPool"};
	inline const Note<Json> WINGS{"wings"}, GROWTH_GIFTS{"growthGifts"};
	inline const Note<int64_t> GIFT_COINS_PER_SHOT{"giftShot"};
	inline Note<int> RelicLevel(int relicId) { return {"artifact" + std::to_string(relicId)}; }
}
}
