#pragma once

#include "Account.h"

namespace Rivu {
// Effects of the player's relics. Each is raised by its own pieces.
struct Relics {
	static constexpr int HIGHEST_LEVEL = 2;
	// The bonus of each level. The texts string_artifact_3555_1 and its like say it, too.
	static constexpr std::array<int, HIGHEST_LEVEL + 1> BONUS_PERCENT{0, 5, 8};

	// Keeps how far the player has raised that relic.
	static Note<int> LevelNote(int id) { return {"artifact" + std::to_string(id)}; }
	static int Level(const Account &account, int id) { return account.Read(LevelNote(id)); }
	// Pieces for the next level.
	static int PiecesNeededAt(int level) { return level ? 3 : 1; }
	static int PiecesNeeded(const Account &account, int id) { return PiecesNeededAt(Level(account, id)); }
	// How many pieces are missing for the last level.
	static int PiecesMissing(const Account &account, int id);
	static int Pieces(const Account &account, int id) { return int(account.Count(Account::Item(id))); }
	static bool Upgrade(Account &account, int id);

	// The basin adds to rewards, the wing to purchases.
	static int64_t WithRewardBonus(const Account &account, int64_t coins)
	{
		return coins + coins * BonusPercent(account, ItemId::RELIC_BASIN) / 100;
	}

	static int64_t WithPurchaseBonus(const Account &account, int64_t coins)
	{
		return coins + coins * BonusPercent(account, ItemId::RELIC_WING) / 100;
	}

	static int BonusPercent(const Account &account, int id) { return BONUS_PERCENT.at(Level(account, id)); }
	// Adds to an answer by how much the relic has raised what it pays.
	static void AddBonus(const Account &account, Json &answer, int relic = ItemId::RELIC_BASIN);
	// Books the rewards that an answer lists, with the bonus of the basin, and adds that to the answer.
	static void PayRewards(Account &account, Json &answer, const Text &rewards = "rewards");
	// Once a day the bell fills the player's coins up to some shots of that cost. Returns the new sum; none when there were enough.
	static std::optional<int64_t> RefillCoins(Account &account, double now, int64_t shotCost);
};
}
