#pragma once

#include "sandbox/account/Account.h"
#include "sandbox/shared/OtherPlayers.h"

namespace Rivu {
// The prizes of a hunt for the Sea Beast.
struct SeaBeastPrizes {
	struct Prize {
		// The item's number in the tables.
		int item;
		int64_t count;
	};
	using List = std::vector<Prize>;

	// The ranks in the game's table of prizes. All others get coins only.
	static constexpr int RANKS_WITH_ITEMS = 10;
	// The prizes of a rank, with coins for the hunter's damage; before any damage is known, those that are promised.
	static List OfRank(const Account &account, int rank, int64_t damage = 0);
	// What the last blow brings on top.
	static List OfLastBlow(const Account &account);
	static Json ToJson(const List &prizes);
};

// Who has hunted the Sea Beast on one of its visits, with the names and prizes of that time.
struct SeaBeastRanking {
	struct Hunter {
		int64_t damage = 0, userId = 0;
		OtherPlayers::Profile profile{};
		SAVED_AS({"damage", damage}, {"userId", userId}, {"userName", profile.name}, {"vip_level", profile.vip});
	};

	// When the visit was announced.
	int64_t visitTime = 0;
	// The best hunter first.
	std::vector<Hunter> hunters{};
	// The user with the last blow; 0 when the beast got away.
	int64_t killerId = 0;
	OtherPlayers::Profile killer{};
	// As windows list them.
	Json lastBlowPrizes = Json::Array();
	// Accounts have the rankings by their times, so `visitTime` is not among the members.
	SAVED_AS({"catchUserId", killerId}, {"catchUserVipLevel", killer.vip}, {"catchUserName", killer.name}, {"rewards", lastBlowPrizes},
		{"rank", hunters});

	// Lists the hunters with the prizes of their ranks. The one who has struck the last blow also has the sum with the prize for it.
	Json ToJson(const Account &account) const;
	// None for a user who has not taken part.
	std::optional<int> RankOf(int64_t userId) const;
};

// The rankings of the last visits that the player has seen.
struct PastBeastHunts {
	// The oldest first.
	static std::vector<SeaBeastRanking> Rankings(const Account &account);
	static void Add(Account &account, const SeaBeastRanking &ranking);
	// When the last visit was announced; 0 before the first one.
	static double LastVisitTime(const Account &account);
};
}
