#pragma once

#include "engine/core/Json.h"

namespace NS_SLOTS {
// The server's rule for a way to write to other players.
struct ChatRule {
	// On while this is 0.
	int code = 1;
	// The price in coins, and the level that the player needs.
	int64_t cost = 0;
	int level = 0;

	bool IsOn() const { return code == 0; }
	void Read(const Json &in);
};

// For mails from other players, those to them, and the button for one in the ranking.
struct ChatRules {
	ChatRule receiving, sending, ranking;
	void Read(const Json &in);
};
}
