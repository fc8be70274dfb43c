#pragma once

#include "Texts.h"

namespace Rivu {
// What the lobby has to say when the player comes, one window after the other.
struct LobbyPopNotice {
	// The next one. Whoever was shown calls it when he goes, and so does an answer that has nothing to show.
	static void ShowNotice()
	{
		if(pops.empty())
			return;
		auto next = std::move(pops.front());
		pops.pop_front();
		next();
	}

	static inline std::deque<std::function<void()>> pops;
	// How much a purchase has brought with its VIP level; the next lobby shows it once.
	static inline Text isShowVipAddStr;
	static inline bool isFirstFish = false, autoHallNotice = false;
};
}
