// Stronger cannons, for diamonds at the table and out of the forge.
#include "TableServer.h"
#include "client/core/CannonLevel.h"
#include "client/tables/Weapons.h"
#include "engine/core/Random.h"
#include "sandbox/Answer.h"
#include "sandbox/Prices.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/shared/Economy.h"

using namespace std;

namespace Rivu {
namespace {
	// The crystals with their prices.
	constexpr pair<int, int Config::Forge::*> CRYSTALS[] = {
		{ItemId::CRYSTAL_PURPLE, &Config::Forge::purplecrystal},
		{ItemId::CRYSTAL_BLUE, &Config::Forge::bluecrystal},
		{ItemId::CRYSTAL_YELLOW, &Config::Forge::yellowcrystal},
		{ItemId::CRYSTAL_RED, &Config::Forge::redcrystal},
	};

	// Empty when the forge has no step that starts from the player's best cannon.
	optional<int64_t> ForgingPrice(const Account &account)
	{
		const Obj<Config::Forge> step = Config::GetForge(account.Read(Saved::BEST_CANNON));
		return step ? optional(step->diamond) : nullopt;
	}

	// Tries to forge the next cannon. A failure gives some raw crystals back.
	Json Forge(Account &account, bool isSafe)
	{
		// The client gets these values as "reason", from 0 for FORGED to 6 for TOO_WEAK, so their
		// order must stay.
		enum { FORGED, FAILED, TOO_FEW_CRYSTALS, TOO_FEW_RAW_CRYSTALS, TOO_FEW_DIAMONDS, HIGHEST, TOO_WEAK };
		const int best = account.Read(Saved::BEST_CANNON);
		const Obj<Config::Forge> step = Config::GetForge(best);
		// A step is missing at both ends: below the first cannon of the forge and after the last
		// one. The best cannon tells which.
		if(!step)
			return {{"reason", best < CannonLevel::WITH_FORGE ? TOO_WEAK : HIGHEST}};
		for(auto [item, price] : CRYSTALS) {
			if(account.Count(item) < (*step).*price)
				return {{"reason", TOO_FEW_CRYSTALS}};
		}
		if(isSafe && account.Count(ItemId::CRYSTAL_RAW) < step->eldstone)
			return {{"reason", TOO_FEW_RAW_CRYSTALS}};
		// Spend both checks and takes the diamonds. It comes after the other checks, so a refusal
		// has not cost anything.
		if(!account.Spend(CurrencyId::DIAMONDS, step->diamond))
			return {{"reason", TOO_FEW_DIAMONDS}};

		// The results can be ignored: the counts were checked above, and only diamonds have been
		// spent since.
		for(auto [item, price] : CRYSTALS)
			(void)account.Spend(item, (*step).*price);
		if(isSafe)
			(void)account.Spend(ItemId::CRYSTAL_RAW, step->eldstone);

		auto isLucky = [&] { return Random::Range(0, 100) < Config::weaponForges.At(step->weapon_unlock).rate; };
		// A safe try never draws. Otherwise a LUCK setting, when there is one, decides in place of
		// the draw.
		if(!isSafe && !account.Find(TestSettings::LUCK).value_or(isLucky())) {
			// After two failures there are enough for a safe try.
			const int64_t rawCrystals = (step->eldstone + 1) / 2;
			// Half of the stones, rounded up: a step with 5 gives back 3, so two failures bring 6.
			account.Add(ItemId::CRYSTAL_RAW, rawCrystals);
			return {{"reason", FAILED}, {"spar", rawCrystals}};
		}
		Economy::SetBestCannon(account, step->weapon_unlock);
		return {{"reason", FORGED}, {"spar", 0}, {"level", step->weapon_unlock}};
	}
}

PRICE("table_call2_gup", Sandbox &server, const Json &)
{
	const Obj<Config::WeaponUnlock> step = Config::GetWeaponUnlock(server.account.Read(Saved::BEST_CANNON));
	return step ? optional(step->unlockCost) : nullopt;
}

// Buys the next cannon for diamonds. It brings some coins.
ANSWER("table_call2_gup")
{
	const int best = account.Read(Saved::BEST_CANNON);
	const Obj<Config::WeaponUnlock> step = Config::GetWeaponUnlock(best);
	// Without a next cannon nothing is spent, since Spend is then not reached.
	if(!step || !account.Spend(CurrencyId::DIAMONDS, step->unlockCost))
		return Send("gup", {{"reason", Sandbox::REFUSED}, {"seatId", Feature<TableServer>().seats.OwnSeatId()}});
	account.Add(CurrencyId::COINS, step->unlockAward);
	Economy::SetBestCannon(account, step->nextWeaponId);
	// Only the refusal is sent from here. After a purchase the coins and the price go to
	// EquipNewCannon with the new cannon.
	Feature<TableServer>().EquipNewCannon(step->nextWeaponId, step->unlockAward, step->unlockCost);
}

PRICE("game_wpForge", Sandbox &server, const Json &) { return ForgingPrice(server.account); }
PRICE("table_call2_wpForge", Sandbox &server, const Json &) { return ForgingPrice(server.account); }
// In the request any "spar" but 0 asks for a safe try; in the answer it is the number of raw
// crystals given back.
ANSWER("game_wpForge") { Send("wpForge", Forge(account, params.At("spar").As<int>())); }
ANSWER("table_call2_wpForge") { Send("wpForge", Forge(account, params.At("spar").As<int>())); }
}
