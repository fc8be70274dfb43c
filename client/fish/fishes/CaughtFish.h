#pragma once

#include "client/net/MsgBase.h"
#include "engine/core/Map.h"

namespace Rivu {
// The fish that a weapon or a boss's show has caught, as the server tells.
struct CaughtFish {
	// The coins for each fish, by its id.
	Map<int32_t, int64_t> items;
	int64_t Total() const;
	void Read(const Json &in);
};
}
