#pragma once

#include "client/net/MsgBase.h"
#include "engine/core/Map.h"

namespace Rivu {
// What each fish pays that a weapon or a boss's show has caught.
struct CatchWins {
	Map<int, int64_t> coinsByFishId;
	int64_t Total() const;
	void Read(const Json &in);
};
}
