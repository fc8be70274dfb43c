// Items of the bag that are opened or built in: chests with lasers, boxes with wings, cannons, and the core that makes one grow.
#include "client/core/SkinId.h"
#include "client/tables/Weapons.h"
#include "sandbox/Answer.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/SpareItems.h"
#include "sandbox/shared/WeaponCards.h"
#include "sandbox/shared/Wings.h"

using namespace std;

namespace Rivu {
namespace {
	// Items that can be built in, with the cannon that each becomes. An item without an entry is
	// answered as missing, and is not spent.
	const map<int, int> SKIN_OF_ITEM{
		{ItemId::DRAGON_BATTERY, SkinId::DRAGONHEAD},
		{ItemId::LASER_BATTERY, SkinId::THUNDERER},
		{ItemId::CAISHENPAO, SkinId::GOD_OF_WEALTH},
	};

	bool IsBuiltIn(const Account &account, int skin)
	{
		const vector<int> skins = account.Read(Saved::SKINS);
		return ranges::count(skins, skin);
	}

	// A cannon in the bag counts, too.
	bool OwnsCannon(const Account &account, int skin)
	{
		// An unknown skin has no entry in the table, so the pointer is tested before its item is
		// counted.
		const Obj<Config::Paotai> cannon = Config::paotais.Get(skin);
		return cannon && (IsBuiltIn(account, skin) || account.Count(cannon->item_id));
	}
}

ANSWER("game_user_laser_box")
{
	constexpr int64_t FIRST_BOX_COINS = 20'000;
	const int chest = params.At("itemId").As<int>();
	// Relies on consecutive ids for the four chests, and for the lasers as well. The third chest
	// has kind 2: it brings the gift for 20'000 * 3 = 60'000 coins, and two lasers chosen from
	// LASER1 + 2.
	const int kind = chest - ItemId::LASERBOX1;
	// The range is tested before Spend, or any other item could be used up as a chest. The id is
	// taken as it comes, without the FromServer of the answers below.
	if(chest < ItemId::LASERBOX1 || chest > ItemId::LASERBOX4 || !account.Spend(chest, 1))
		return Reply({{"gameId", HALL_GAME}, {"code", Sandbox::REFUSED}});

	Json reward = Account::Rewards({{CurrencyId::COINS, Economy::ScaledGift(account, FIRST_BOX_COINS * (kind + 1))},
		{WeaponCards::LaserForGift(account, ItemId::LASER1 + kind), 2}});
	account.AddRewards(reward);

	Reply({
		{"gameId", HALL_GAME},
		{"userId", USER_ID},
		{"boxType", params.At("boxType")},
		{"reward", reward},
	});
}

ANSWER("game_use_wing_box")
{
	const int box = ItemId::FromServer(params.At("itemId").As<ServerItemId>());
	const std::optional<int> wings = Wings::WingsInBox(box);
	// A box without wings is refused before it is spent.
	if(!wings || !account.Spend(box, 1))
		return Refuse();
	Json reward = Account::Rewards({{*wings, Wings::PERMANENT_HOURS}});
	account.AddRewards(reward);
	Reply({{"reward", reward}});
}

ANSWER("game_batteryItemUse")
{
	enum { DONE, MISSING, OWNED };
	auto reply = [&](int code) { Reply({{"userId", USER_ID}, {"code", code}}); };
	const int item = ItemId::FromServer(params.At("itemId").As<ServerItemId>());
	auto skin = SKIN_OF_ITEM.find(item);
	if(skin == SKIN_OF_ITEM.end())
		return reply(MISSING);
	// Tested before Spend, so that an item is not used up for a cannon that is built in already.
	if(IsBuiltIn(account, skin->second))
		return reply(OWNED);
	if(!account.Spend(item, 1))
		return reply(MISSING);

	vector<int> skins = account.Read(Saved::SKINS);
	skins.push_back(skin->second);
	account.Write(Saved::SKINS, skins);
	reply(DONE);
}

ANSWER("game_deal_new_battery_level_up")
{
	// Clients get these numbers as they are, so their values must not shift.
	enum { DONE, NO_CANNON, HIGHEST, TOO_FEW = 4 };
	const int cannon = params.At("rareGunId").As<int>();
	auto reply = [&](int code) { Reply({{"userId", USER_ID}, {"rareGunId", cannon}, {"code", code}}); };
	Json grown = account.Read(Saved::GROWN_CANNONS);
	if(!OwnsCannon(account, cannon))
		return reply(NO_CANNON);
	// A cannon grows only once, so a mere entry means that it is at its highest. The test comes
	// before the cores are spent.
	if(grown.Has(to_string(cannon)))
		return reply(HIGHEST);
	if(!account.Spend(ItemId::GUARDIAN_CORE, SpareItems::CORES_TO_GROW))
		return reply(TOO_FEW);

	// `grown` is changed here in memory; the growth lasts only through the Write that follows.
	grown.Set(to_string(cannon), 1);
	account.Write(Saved::GROWN_CANNONS, grown);
	reply(DONE);
}
}
