#pragma once

#include "client/core/PerPlayer.h"
#include "client/core/TimeLeft.h"
#include "client/slots/messages/SlotsDataParser.h"

namespace Rivu {
struct GameData;
}

// A gift a day for a week, which starts with any purchase.
struct SlotsFirstActivateModel : NS_SLOTS::SlotsDataParser {
	enum State : int32_t { LOCKED, READY, TAKEN };
	struct FirstChargeRewardItem {
		struct Item {
			int64_t count = 0;
			Text name;
			void Read(const Json &in) { READ(in, count, name); }
		};

		int32_t index = 0;
		Text desc, icon;
		// Sent, but not shown: all days look alike.
		int32_t showType = 0;
		State state = LOCKED;
		std::vector<Item> item;
		void Read(const Json &in);
	};

	static void Apply(const Rivu::GameData &msg);
	// Raises "evt_slots_first_activate_info".
	static void ParseFirstActivateInfo(const Json &info);
	// Books the rewards, and raises "evt_slots_first_activate_reward" with them.
	static void ParseFirstActivateReward(const Json &result);

	// Any purchase has begun the seven days.
	static bool IsActivated() { return isChargeFlag == 1; }
	// Whether the player need not wait for the next gift.
	static bool IsGiftReady() { return nextRewardTime < 1; }
	static void SetPageOpen(bool on) { isCurrentWindow = on; }
	// Whether the window is to be offered unasked. Tells so once per device.
	static bool TakeOffer();
	static void MarkShownInLobby() { isShowFirstActivate = false; }

	// The page is open.
	static inline Rivu::PerPlayer<bool, SlotsFirstActivateModel> isCurrentWindow = false;
	// The page is still to be offered at a fish table, see TakeOffer.
	static inline Rivu::PerPlayer<bool, SlotsFirstActivateModel> isFirstShow = false;
	// The lobby offers the page.
	static inline Rivu::PerPlayer<bool, SlotsFirstActivateModel> isShowFirstActivate = false;
	// 1 after the purchase.
	static inline Rivu::PerPlayer<int32_t, SlotsFirstActivateModel> isChargeFlag = 0;
	// The time until the next gift.
	static inline Rivu::PerPlayer<Rivu::TimeLeft, SlotsFirstActivateModel> nextRewardTime;
	static inline Rivu::PerPlayer<std::vector<FirstChargeRewardItem>, SlotsFirstActivateModel> first_rewards_info;
};
