#include "TableLoot.h"

#include "Achievements.h"
#include "BonusFish.h"
#include "GameRules.h"
#include "ReadNote.h"
#include "Staging.h"
#include "Worth.h"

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

	const TableLoot::Prize *PrizeOf(int kind)
	{
		for(int key : {kind, ConfigTables::ReadCell("ct_fish", "weapon", kind)})
			if(auto prize = Prizes().find(key); prize != Prizes().end())
				return &prize->second;
		return nullptr;
	}

	bool HasLaser(int kind) { return ConfigTables::IsGolden(kind) || ConfigTables::IsBoss(kind); }

	int LaserOf(const Account &account, int kind)
	{
		return Worth::LaserCardFor(account, ConfigTables::IsBoss(kind) ? ItemId::LASER3 : ItemId::LASER1);
	}

	// One laser in three is the next better one.
	int Better(int laser) { return min(laser + 1, int(ItemId::LASER4)); }

	// In shots.
	double LaserWorth(const Account &account, int kind, Shot shot)
	{
		const int laser = LaserOf(account, kind);
		return (Worth::ValueOfItem(account, laser, 2) + Worth::ValueOfItem(account, Better(laser))) / 3 / double(shot.Cost());
	}

	// How many golden fish or bosses bring one laser. Dear lasers are rarer.
	double FishPerLaser(double worth)
	{
		constexpr double FEWEST = 12, LASER_SHOTS = 20;
		return max(FEWEST, worth / LASER_SHOTS);
	}

	Json Find(Sandbox &server, const TableLoot::Caught &caught, int itemId, int count)
	{
		if(caught.isOwn)
			server.account.Add(itemId == ItemId::DIAMOND ? Text(Account::DIAMONDS) : Account::Item(itemId), count);
		return {{"itemId", itemId}, {"count", count}};
	}
}

bool TableLoot::Register(initializer_list<int> what, Prize prize)
{
	for(int one : what)
		Prizes()[one] = prize;
	return true;
}

void TableLoot::GivePrize(Sandbox &server, Caught &caught)
{
	if(const Prize *prize = PrizeOf(caught.kind))
		prize->give(server, caught);
}

double TableLoot::AverageWorth(Sandbox &server, int kind, Shot shot)
{
	// What the draw gives back of these fish's coins, for each of them.
	constexpr double DRAW_SHARE = 0.065;
	const Prize *prize = PrizeOf(kind);
	const double laser = HasLaser(kind) ? LaserWorth(server.account, kind, shot) : 0;
	const bool hasDraw = ConfigTables::TypeOfFish(kind) == BonusFish::TYPE || ConfigTables::IsBoss(kind);
	return laser / FishPerLaser(laser) + (prize ? prize->worth(server, shot) : 0) +
		(hasDraw ? DRAW_SHARE * ConfigTables::MeanMultiple(kind) : 0);
}

void TableLoot::AddTreasure(Sandbox &server, Dice &dice, Caught &caught)
{
	constexpr int TREASURES[] = {ItemId::DIAMOND, ItemId::DIAMOND, ItemId::DIAMOND, ItemId::LOCK, ItemId::FREEZE, ItemId::SUMMON,
		ItemId::FURY, ItemId::CRYSTAL_PURPLE, ItemId::CRYSTAL_BLUE, ItemId::CRYSTAL_YELLOW, ItemId::CRYSTAL_RED};
	// In shots. A gift for beginners, who may fire with a weak cannon; nobody with a strong one gets it for a few coins.
	constexpr double MOST_FOR_THE_FIRST = 2000;
	const Account &account = server.account;
	const bool isLucky = Staging::IsLucky(account);
	const double part = Worth::EarnedShare(account, caught.shot.Cost()),
				 laserWorth = HasLaser(caught.kind) ? LaserWorth(account, caught.kind, caught.shot) : 0;
	// A fish with a prize has no laser.
	const bool hasPrize = caught.items.Size() > 1;
	const bool isFirstGolden = caught.isOwn && ConfigTables::IsGolden(caught.kind) && ReadNote<int>(account, "golden") == 1 &&
		laserWorth < MOST_FOR_THE_FIRST;
	if(HasLaser(caught.kind) && !hasPrize && (isFirstGolden || dice.IsOneIn(isLucky ? 3 : FishPerLaser(laserWorth)))) {
		const int laser = LaserOf(account, caught.kind);
		caught.items.Append(Find(server, caught, dice(3) ? laser : Better(laser), 1));
		if(caught.isOwn)
			Achievements::CountGoal(server.account, "armed");
	}
	else if(dice.IsOneIn(SHOTS_PER_TREASURE / ConfigTables::MeanMultiple(caught.kind) / (isLucky ? 5 : part))) {
		const int itemId = TREASURES[dice(int(size(TREASURES)))];
		caught.items.Append(Find(server, caught, itemId, itemId == ItemId::DIAMOND ? 3 + dice(5) : 1 + dice(2)));
	}
	// Cannons out of the forge find crystals for it: many in golden fish, some in all others that are special.
	if(caught.isOwn && ConfigTables::TypeOfFish(caught.kind) >= BonusFish::TYPE &&
		ReadNote<int>(account, "gunLevel") >= GameRules::FIRST_FORGED_CANNON && dice.IsOneIn(1 / part))
		caught.items.Append(Find(server, caught, Worth::ScarcestCrystal(account),
			ConfigTables::IsGolden(caught.kind) ? 10 + dice(11) : 3 + dice(4)));
}
}
