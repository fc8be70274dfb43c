#pragma once

#include "PopUpQueue.h"

namespace Rivu {
// What the lobby has to say when the player comes, one window after the other.
struct LobbyPopNotice {
	// An answer had nothing to show: the next one.
	static void ShowNotice() { PopUpQueue::ContinuePopTask(); }

	// How much a purchase has brought with its VIP level; the next lobby shows it once.
	static inline Text isShowVipAddStr;
	static inline bool isFirstFish = false, autoHallNotice = false;
};
}
