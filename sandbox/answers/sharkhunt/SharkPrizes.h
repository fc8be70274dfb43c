#pragma once

#include "sandbox/Sandbox.h"

namespace Rivu {
// Lasers of the kinds I to V.
struct SharkPrize {
	int kind, count;
	int Laser() const { return ItemId::LaserWithNumber(kind); }
	Text Icon() const { return "icon_laser_" + std::to_string(kind); }
	// A strong cannon needs a better laser; one is enough where there were several weak ones.
	SharkPrize ForCannonOf(const Account &account) const;
};

// The prizes of a ranking.
struct SharkPrizes {
	Json ToJson(const Account &account) const;
	// Sends the prize for that rank, if there is one. A mail about an older ranking does not name the rank.
	void MailPrize(Sandbox &server, std::optional<int> rank, bool isRecent = true) const;

	// By rank; the last one is for all ranks below, too.
	std::vector<SharkPrize> prizes;
	int lastRank;
	// The mail with the prize, a text with places for rank, count and kind.
	const char *mail;

	// The hardest volleys of a day, and the best hunters of a week.
	static const SharkPrizes DAY, WEEK;
};
}
