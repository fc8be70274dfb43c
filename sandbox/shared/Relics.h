#pragma once

#include "sandbox/account/Account.h"

namespace Rivu {
// Effects of the player's relics. Each is raised by its own pieces. Messages call them artifacts.
struct Relics {
	static constexpr int HIGHEST_LEVEL = 2;
	// The bonus of each level. The texts string_artifact_3555_1 and its like say it, too.
	static constexpr std::array<int, HIGHEST_LEVEL + 1> BONUS_PERCENT{0, 5, 8};

	// Keeps how far the player has raised that relic.
	static SavedValue<int> SavedLevel(int relicId) { return {"relicLevel" + std::to_string(relicId)}; }
	static int Level(const Account &account, int relicId) { return account.Read(SavedLevel(relicId)); }
	// Pieces for the next level.
	static int PiecesNeededAt(int level) { return level ? 3 : 1; }
	static int PiecesNeeded(const Account &account, int relicId) { return PiecesNeededAt(Level(account, relicId)); }
	// How many pieces are missing for the last level.
	static int PiecesMissing(const Account &account, int relicId);
	static int Pieces(const Account &account, int relicId) { return int(account.Count(relicId)); }
	static bool Upgrade(Account &account, int relicId);

	// The basin adds to rewards, the wing to purchases.
	static int64_t WithRewardBonus(const Account &account, int64_t coins)
	{
		return coins + coins * BonusPercent(account, ItemId::RELIC_BASIN) / 100;
	}

	static int64_t WithPurchaseBonus(const Account &account, int64_t coins)
	{
		return coins + coins * BonusPercent(account, ItemId::RELIC_WING) / 100;
	}

	static int BonusPercent(const Account &account, int relicId) { return BONUS_PERCENT.at(Level(account, relicId)); }
	// Adds to an answer by how much the relic has raised what it pays.
	static void AddBonus(const Account &account, Json &answer, int relicId = ItemId::RELIC_BASIN);
	// Pays the rewards that an answer lists, and changes the list to what was paid: the basin adds to coins. Account::AddRewards pays
	// without that bonus.
	static void PayWithBonus(Account &account, Json &answer, const Text &rewards = "rewards");
	// Once a day the bell fills the player's coins up to some shots of that cost. Returns the new sum; none when there were enough.
	static std::optional<int64_t> RefillCoins(Account &account, double now, int64_t shotCost);
};
}
