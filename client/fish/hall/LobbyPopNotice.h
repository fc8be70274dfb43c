#pragma once

#include "Texts.h"

namespace Rivu {
// What the lobby has to say when the player comes.
struct LobbyPopNotice {
	// How much a purchase has brought with its VIP level; the next lobby shows it once.
	static inline Text isShowVipAddStr;
	static inline bool isFirstFish = false, autoHallNotice = false;
};
}
