#pragma once

#include "client/net/MsgBase.h"

namespace Rivu {
// The bonus of one of the player's relics on a reward. A ratio of 0 is not shown.
struct MsgArtifactAddition {
	// Reads the member "artifact_addition"; none without an item.
	static std::optional<MsgArtifactAddition> FromJson(const Json &result);

	int itemId = 0, ratio = 0;
	// The coins that the relic has added, where the server tells them.
	int64_t add_chip = 0;
};
}
