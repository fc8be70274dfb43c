#pragma once

#include "DoleMessages.h"
#include "client/core/PerPlayer.h"
#include "client/messages/paid/MsgGiftItem.h"

namespace Rivu {
// A limited offer of two coin packs with a wheel spin each, for a player without coins or as the slots hall's deal.
struct DoleData : Shared {
	static void Apply(const DoleUpdate &msg) { info = msg; }
	// The wheel has been drawn: books its coins.
	static void BookWin(const DoleLottery &msg);
	static void SetBought(const DoleUpdate::GiftInfo &pack) { buyGift = pack; }
	// No window can open now: the lobby shows the offer later.
	static void Postpone(int type);
	// Whether the lobby has to show a postponed offer. Tells so once.
	static bool TakePostponed();

	// For scripts: clears all data before a new request.
	static void Release();
	static bool IsRunning();
	// Seconds until the offer ends.
	static int64_t LeftTime();

	// The current offer.
	static inline PerPlayer<std::optional<DoleUpdate>, DoleData> info;
	// The bought pack, until its wheel is spun.
	static inline PerPlayer<std::optional<DoleUpdate::GiftInfo>, DoleData> buyGift;
	static inline PerPlayer<std::optional<DoleLottery>, DoleData> win;
	// The coins of `win`, for the reward window.
	static inline PerPlayer<Rewards, DoleData> rewards;
	// The kind of the postponed offer, 0 without one. Release sets -1: until the next login no offer is postponed any more.
	static inline PerPlayer<int, DoleData> showType = 0;
};
}
