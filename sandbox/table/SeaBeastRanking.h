#pragma once

#include "sandbox/account/Account.h"
#include "sandbox/shared/OtherPlayers.h"

namespace Rivu {
// Who has hunted the Sea Beast on one of its visits, with the names and prizes of that time.
struct SeaBeastRanking {
	struct Hunter {
		int64_t damage = 0, userId = 0;
		OtherPlayers::Profile profile{};
		// The prizes of the rank, as windows list them.
		Json prizes = Json::Array();
		SAVED(damage, userId, profile, prizes);
	};

	struct LastBlow {
		// None when the beast got away.
		std::optional<int64_t> userId{};
		OtherPlayers::Profile profile{};
		// The prizes for the blow, and the sum with those of the hunter's rank.
		Json prizes = Json::Array(), allPrizes = Json::Array();
		SAVED(userId, profile, prizes, allPrizes);
	};

	// The players at other tables who hunt on each visit.
	static constexpr int RIVALS = 10;
	using DamageByUser = std::map<int64_t, int64_t>;

	// When the visit was announced.
	int64_t visitTime = 0;
	// The best hunter first.
	std::vector<Hunter> hunters{};
	LastBlow lastBlow{};
	// Accounts have the rankings by their times, so `visitTime` is not among the members.
	SAVED(hunters, lastBlow);

	// Ranks those who have hunted at the player's table, together with the rivals, who are always the same for the same time. `killerId` is
	// the user who has struck the last blow.
	static SeaBeastRanking Of(const Account &account, int64_t visitTime, const DamageByUser &damageAtTable,
		std::optional<int64_t> killerId = {});
	// The prizes by rank, before any damage is known. Rank 0 is the last blow.
	static Json PromisedPrizes(const Account &account);
	// In the form of messages.
	Json ToJson() const;
	// None for a user who has not taken part.
	std::optional<int> RankOf(int64_t userId) const;
};
}
