#pragma once

#include "client/core/PerPlayer.h"
#include "client/net/MsgBase.h"

namespace Rivu {
// A new player's gifts for three days, as the server last told it.
struct ThreeDayGifts {
	// Whether the server gives this player the gifts.
	bool canShow = false;
	// The day of the next gift, or of the one claimed today.
	int reward_day = 1;
	bool isRewardGeted = false;
	// Selects the window's second design, with a goddess's chest.
	bool isEndorse = false;
};

// The gifts of three days, and the news of other players' gifts.
struct ThreeDayGiftModel : Shared {
	// The server's state of the gift.
	struct Info {
		int code = 0, show_type = 0, reward_day = 0, today_state = 0;

		void Read(const Json &in)
		{
			READ_REQUIRED(in, code);
			READ(in, show_type, reward_day, today_state);
		}
	};

	static void Apply(const Info &msg);
	// Today's gift has been paid.
	static void MarkClaimed() { gifts.isRewardGeted = true; }

	// One of other players' gifts.
	struct LedItem {
		int show_type = 0;
		Text user_name, reward_name;
		void Read(const Json &in);
		// In the player's language, which may have changed since it came.
		Text ToText() const;
	};

	static void AddNews(const std::vector<LedItem> &items) { ledItems.Mutable().insert(ledItems().end(), items.begin(), items.end()); }

	// Requests more news while little is left.
	static void ReqLedInfo();
	// The next piece of news, once; empty if there is none.
	static Text TakeNews();

	// Today's gift can be claimed.
	static bool IsDue() { return gifts.canShow && !gifts.isRewardGeted; }

	// For scripts, which do not know these requests by their own names.
	static void ReqActInfo();
	static void ReqGetReward();

	static inline PerPlayer<ThreeDayGifts, ThreeDayGiftModel> gifts;
	// The news of other players' gifts, the oldest first.
	static inline Owned<std::deque<LedItem>, ThreeDayGiftModel> ledItems;
};
}
