#pragma once

#include "client/core/PerPlayer.h"
#include "client/net/MsgBase.h"

namespace Rivu {
// A new player's gifts for three days, and the news of other players' gifts.
struct ThreeDayGiftModel : Shared {
	// The server's state of the gift.
	struct Info;
	static void Apply(const Info &msg);
	// Today's gift has been paid.
	static void MarkCollected() { isRewardGeted = true; }

	// One of other players' gifts.
	struct LedItem {
		int32_t show_type = 0;
		Text user_name, reward_name;
		void Read(const Json &in);
		// The news of it in the player's language, which may have changed since it came.
		Text ToLine() const;
	};

	static void AddNews(const std::vector<LedItem> &items) { ledItems.Mutable().insert(ledItems().end(), items.begin(), items.end()); }

	static void ReqActInfo();
	static void ReqGetReward();
	// Asks for more lines while few are left.
	static void ReqLedInfo();
	// Takes the next line; empty if there is none.
	static Text TakeLine();

	// Today's gift can be collected.
	static bool IsDue() { return canShow && !isRewardGeted; }

	// Whether the server gives this player the gifts.
	static inline PerPlayer<bool, ThreeDayGiftModel> canShow = false;
	// The day of the next gift, or of the one collected today.
	static inline PerPlayer<int32_t, ThreeDayGiftModel> reward_day = 1;
	static inline PerPlayer<bool, ThreeDayGiftModel> isRewardGeted = false;
	// Selects the window's second design, with a goddess's chest.
	static inline PerPlayer<bool, ThreeDayGiftModel> isEndorse = false;
	// The news of other players' gifts, the next line first.
	static inline Owned<std::deque<LedItem>, ThreeDayGiftModel> ledItems;
};
}
