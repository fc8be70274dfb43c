// Stronger cannons, for diamonds at the table and out of the forge.
#include "TableServer.h"
#include "client/core/CannonLevel.h"
#include "engine/core/Random.h"
#include "sandbox/Answer.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/shared/ConfigTables.h"
#include "sandbox/shared/Economy.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *CRYSTALS[][2] = {{Account::CRYSTAL_PURPLE, "purplecrystal"}, {Account::CRYSTAL_BLUE, "bluecrystal"},
		{Account::CRYSTAL_YELLOW, "yellowcrystal"}, {Account::CRYSTAL_RED, "redcrystal"}};

	// Tries to forge the next cannon. A failure gives some raw crystals back.
	Json Forge(Account &account, bool isSafe)
	{
		enum { FORGED, FAILED, TOO_FEW_CRYSTALS, TOO_FEW_RAW_CRYSTALS, TOO_FEW_DIAMONDS, HIGHEST, TOO_WEAK };
		const int best = account.Read(Saved::BEST_CANNON);
		const int next = ConfigTables::ReadCell("ct_weapon_upgrade", "weapon_unlock", best);
		auto needs = [&](const char *column) { return ConfigTables::ReadCell("ct_weapon_upgrade", column, best); };

		if(!next)
			return {{"reason", best < CannonLevel::WITH_FORGE ? TOO_WEAK : HIGHEST}};
		for(auto [item, column] : CRYSTALS) {
			if(account.Count(item) < needs(column))
				return {{"reason", TOO_FEW_CRYSTALS}};
		}
		if(isSafe && account.Count(Account::CRYSTAL_RAW) < needs("eldstone"))
			return {{"reason", TOO_FEW_RAW_CRYSTALS}};
		if(!account.Spend(Account::DIAMONDS, needs("diamond")))
			return {{"reason", TOO_FEW_DIAMONDS}};

		for(auto [item, column] : CRYSTALS)
			account.Spend(item, needs(column));
		if(isSafe)
			account.Spend(Account::CRYSTAL_RAW, needs("eldstone"));

		auto isLucky = [&] { return Random::Range(0, 100) < ConfigTables::ReadCell("ct_weapon_forge", "rate", next); };
		if(!isSafe && !account.Find(TestSettings::LUCK).value_or(isLucky())) {
			// After two failures there are enough for a safe try.
			const int64_t rawCrystals = (needs("eldstone") + 1) / 2;
			account.Add(Account::CRYSTAL_RAW, rawCrystals);
			return {{"reason", FAILED}, {"spar", rawCrystals}};
		}
		Economy::SetBestCannon(account, next);
		return {{"reason", FORGED}, {"spar", 0}, {"level", next}};
	}
}

// Buys the next cannon for diamonds. It brings some coins.
ANSWER("table_call2_gup")
{
	const int best = account.Read(Saved::BEST_CANNON);
	const int cost = ConfigTables::ReadCell("ct_weapon_unlock", "unlock_cost", best);
	const int coins = ConfigTables::ReadCell("ct_weapon_unlock", "unlock_award", best);
	if(best >= CannonLevel::WITH_FORGE || !cost || !account.Spend(Account::DIAMONDS, cost))
		return Send("gup", {{"reason", Sandbox::REFUSED}, {"seatId", Feature<TableServer>().seats.OwnSeatId()}});
	account.Add(Account::COINS, coins);
	Economy::SetBestCannon(account, best + 1);
	Feature<TableServer>().EquipNewCannon(best + 1, coins, cost);
}

ANSWER("game_wpForge") { Send("wpForge", Forge(account, params.At("spar").As<int>())); }
ANSWER("table_call2_wpForge") { Send("wpForge", Forge(account, params.At("spar").As<int>())); }
}
