#pragma once

#include "client/core/PerPlayer.h"
#include "client/core/RewardState.h"
#include "client/core/TimeLeft.h"
#include "client/slots/messages/Reward.h"
#include "client/slots/messages/SlotsDataParser.h"

namespace Rivu {
struct GameData;
}

// A gift a day for a week, which starts with any purchase.
struct SlotsFirstActivateModel : NS_SLOTS::SlotsDataParser {
	using State = Rivu::RewardState;
	using enum Rivu::RewardState;
	struct FirstChargeRewardItem {
		using Item = NS_SLOTS::Reward;

		int index = 0;
		Text desc, icon;
		// Sent, but not shown: all days look alike.
		int showType = 0;
		State state = CLOSED;
		std::vector<Item> item;
		void Read(const Json &in);
	};

	// The seven gifts as the server last told them.
	struct SevenGifts {
		// 1 after the purchase.
		int isChargeFlag = 0;
		// The time until the next gift.
		Rivu::TimeLeft nextRewardTime;
		std::vector<FirstChargeRewardItem> first_rewards_info;
		void Read(const Json &info);
	};

	// Where the page opens unasked.
	struct Offer {
		bool isDueInLobby = false;
		// See TakeOffer.
		bool isDueAtTable = false;
		// The page is open already.
		bool isPageOpen = false;
	};

	static void Apply(const Rivu::GameData &msg);
	// Raises "evt_slots_first_activate_info".
	static void ParseFirstActivateInfo(const Json &info);
	// Books the rewards, and raises "evt_slots_first_activate_reward" with them.
	static void ParseFirstActivateReward(const Json &result);

	// Any purchase has begun the seven days.
	static bool IsActivated() { return gifts.isChargeFlag == 1; }
	// Whether the player need not wait for the next gift.
	static bool IsGiftReady() { return gifts.nextRewardTime < 1; }
	static void SetPageOpen(bool on) { offer.isPageOpen = on; }
	// Whether the window is to be offered unasked. Tells so once per device.
	static bool TakeOffer();
	static void MarkShownInLobby() { offer.isDueInLobby = false; }

	static inline Rivu::PerPlayer<SevenGifts, SlotsFirstActivateModel> gifts;
	static inline Rivu::PerPlayer<Offer, SlotsFirstActivateModel> offer;
};
