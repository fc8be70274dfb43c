#include "TableLoot.h"

#include "client/core/CannonLevel.h"
#include "client/tables/FishTables.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/shared/ConfigTables.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/FishFacts.h"
#include "sandbox/shared/WeaponCards.h"

using namespace std;

namespace Rivu {
using Shot = TableSeats::Shot;

namespace {
	// How many shots' worth of fish bring one treasure.
	constexpr double SHOTS_PER_TREASURE = 500;

	map<int, TableLoot::Prize> &Prizes()
	{
		static map<int, TableLoot::Prize> prizes;
		return prizes;
	}

	bool HasLaser(int kind) { return FishFacts::IsGolden(kind) || FishFacts::IsBoss(kind); }

	int LaserOf(const Account &account, int kind)
	{
		return WeaponCards::LaserForGift(account, FishFacts::IsBoss(kind) ? ItemId::LASER3 : ItemId::LASER1);
	}

	// One laser in so many is the next better one.
	constexpr int BETTER_LASER_ONE_IN = 3;
	int NextBetterLaser(int laser) { return min(laser + 1, int(ItemId::LASER4)); }

	// The average value of the laser card that a fish brings, in shots.
	double LaserValue(const Account &account, int kind, Shot shot)
	{
		const int laser = LaserOf(account, kind);
		const double valueOfAll = Economy::ValueOfItem(account, laser, BETTER_LASER_ONE_IN - 1) +
			Economy::ValueOfItem(account, NextBetterLaser(laser));
		return valueOfAll / BETTER_LASER_ONE_IN / double(shot.Cost());
	}

	// How many golden fish or bosses bring one laser. Dear lasers are rarer.
	double FishPerLaser(double laserValue)
	{
		constexpr double MIN_FISH = 12;
		constexpr double SHOTS_PER_FISH = 20;
		return max(MIN_FISH, laserValue / SHOTS_PER_FISH);
	}

	// Adds an item to what the catch brings. Items of robots are only shown.
	void AddItem(Sandbox &server, TableLoot::Caught &caught, int itemId, int count)
	{
		if(caught.isOwn)
			server.account.Add(itemId, count);
		caught.items.Append({{"itemId", ItemId::ToCatch(itemId)}, {"count", count}});
	}

	// Whether this is the player's first golden fish, which always brings a laser. With a weak shot of a strong player the laser would be
	// worth too much.
	bool IsFirstGolden(const Account &account, const TableLoot::Caught &caught, double laserValue)
	{
		constexpr double MAX_SHOTS = 2000;
		const bool isFirst = FishFacts::IsGolden(caught.kind) && account.Read(Saved::GOLDEN_CATCHES) == 1;
		return caught.isOwn && isFirst && laserValue < MAX_SHOTS;
	}

	// Whether the catch may bring crystals for the forge: only to owners of a cannon that needs them.
	bool MayHaveCrystals(const Account &account, const TableLoot::Caught &caught)
	{
		return caught.isOwn && FishFacts::TypeOfFish(caught.kind) >= Config::Fish::BONUS &&
			account.Read(Saved::BEST_CANNON) >= CannonLevel::WITH_FORGE;
	}
}

void TableLoot::Register(initializer_list<int> kinds, Prize prize, source_location place)
{
	prize.place = place;
	for(int kind : kinds)
		Prizes()[kind] = prize;
}

const TableLoot::Prize *TableLoot::PrizeOf(int kind)
{
	for(int key : {kind, int(Config::fishes.At(kind).weapon)}) {
		if(auto prize = Prizes().find(key); prize != Prizes().end())
			return &prize->second;
	}
	return nullptr;
}

void TableLoot::GivePrize(Sandbox &server, Caught &caught)
{
	if(const Prize *prize = PrizeOf(caught.kind))
		prize->give(server, caught);
}

void TableLoot::AddTreasure(Sandbox &server, Rng &rng, Caught &caught)
{
	constexpr int TREASURES[] = {CurrencyId::DIAMONDS, CurrencyId::DIAMONDS, CurrencyId::DIAMONDS, ItemId::LOCK, ItemId::FREEZE,
		ItemId::SUMMON, ItemId::FURY, ItemId::CRYSTAL_PURPLE, ItemId::CRYSTAL_BLUE, ItemId::CRYSTAL_YELLOW, ItemId::CRYSTAL_RED};

	const Account &account = server.account;
	const bool isLucky = account.Read(TestSettings::LUCK);
	const double earnedShare = Economy::EarnedShare(account, caught.shot.Cost());
	const double laserValue = HasLaser(caught.kind) ? LaserValue(account, caught.kind, caught.shot) : 0;

	// A fish with a prize has no laser.
	const bool mayHaveLaser = HasLaser(caught.kind) && caught.items.Size() <= 1;
	if(mayHaveLaser && (IsFirstGolden(account, caught, laserValue) || rng.RollOneIn(isLucky ? 3 : FishPerLaser(laserValue)))) {
		const int laser = LaserOf(account, caught.kind);
		AddItem(server, caught, rng.RollOneIn(BETTER_LASER_ONE_IN) ? NextBetterLaser(laser) : laser, 1);
		if(caught.isOwn)
			server.account.Increase(Saved::ARMED_CATCHES);
	}
	else if(rng.RollOneIn(SHOTS_PER_TREASURE / FishFacts::MeanMultiple(caught.kind) / (isLucky ? 5 : earnedShare))) {
		const int itemId = rng.Pick(TREASURES);
		AddItem(server, caught, itemId, itemId == CurrencyId::DIAMONDS ? rng.Between(3, 7) : rng.Between(1, 2));
	}

	if(MayHaveCrystals(account, caught) && rng.RollOneIn(1 / earnedShare)) {
		const int count = FishFacts::IsGolden(caught.kind) ? rng.Between(10, 20) : rng.Between(3, 6);
		AddItem(server, caught, Economy::ScarcestCrystal(account), count);
	}
}

double TableLoot::AverageValue(Sandbox &server, int kind, Shot shot)
{
	// The part of a bonus fish's coins that the draw for it gives back.
	constexpr double DRAW_SHARE = 0.065;
	const Prize *prize = PrizeOf(kind);
	const double laser = HasLaser(kind) ? LaserValue(server.account, kind, shot) : 0;
	const bool hasDraw = FishFacts::TypeOfFish(kind) == Config::Fish::BONUS || FishFacts::IsBoss(kind);

	double value = laser / FishPerLaser(laser);
	if(prize)
		value += prize->averageValue(server, shot);
	if(hasDraw)
		value += DRAW_SHARE * FishFacts::MeanMultiple(kind);
	return value;
}
}
