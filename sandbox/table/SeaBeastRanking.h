#pragma once

#include "sandbox/account/Account.h"
#include "sandbox/shared/OtherPlayers.h"

namespace Rivu {
// Who has hunted the Sea Beast on one of its visits, with the names and prizes of that time.
struct SeaBeastRanking {
	struct Hunter {
		int64_t damage = 0, userId = 0;
		OtherPlayers::Profile profile{};
		SAVED_AS({"damage", damage}, {"userId", userId}, {"userName", profile.name}, {"vip_level", profile.vip});
	};

	// The players at other tables who hunt on each visit.
	static constexpr int RIVALS = 10;
	using DamageByUser = std::map<int64_t, int64_t>;

	// When the visit was announced.
	int64_t visitTime = 0;
	// The best hunter first.
	std::vector<Hunter> hunters{};
	struct LastBlow {
		// None when the beast got away.
		std::optional<int64_t> userId{};
		OtherPlayers::Profile profile{};
		// As windows list them.
		Json prizes = Json::Array();
	} lastBlow{};
	// Accounts have the rankings by their times, so `visitTime` is not among the members.
	SAVED_AS({"catchUserId", lastBlow.userId}, {"catchUserVipLevel", lastBlow.profile.vip}, {"catchUserName", lastBlow.profile.name},
		{"rewards", lastBlow.prizes}, {"rank", hunters});

	// Ranks those who have hunted at the player's table, together with the rivals, who are always the same for the same time. `killerId` is
	// the user who has struck the last blow.
	static SeaBeastRanking Of(const Account &account, int64_t visitTime, const DamageByUser &damageAtTable,
		std::optional<int64_t> killerId = {});
	// Lists the hunters with the prizes of their ranks. The one who has struck the last blow also has the sum with the prize for it.
	Json ToJson(const Account &account) const;
	// None for a user who has not taken part.
	std::optional<int> RankOf(int64_t userId) const;
};
}
