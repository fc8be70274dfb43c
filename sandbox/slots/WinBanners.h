#pragma once

#include "MachineLogic.h"
#include "sandbox/Sandbox.h"

namespace Rivu {
// Tells all players of great wins at machines.
class WinBanners : public ServerFeature {
public:
	using ServerFeature::ServerFeature;

	// Tells what the player has won since `before`, if it was much.
	void TellOwnWin(const MachineLogic &machine, const MachineLogic::Totals &before);
	// Tells of a win of another player at that machine.
	void TellWinElsewhere(const MachineLogic &machine);

private:
	struct GreatWin {
		int64_t userId;
		// The player's name.
		Text name;
		int gameId;
		// A jackpot, "mega", "super" or "epic".
		const char *kind;
		// None for a jackpot.
		std::optional<int64_t> coins;
	};

	void Tell(const GreatWin &win);

	int bannerCount = 0;
};
}
