#include "Economy.h"

#include "ConfigTables.h"
#include "Levels.h"
#include "Mailbox.h"
#include "PurchaseCannon.h"
#include "SpinReport.h"
#include "WeaponCards.h"
#include "client/core/Numbers.h"
#include "client/tables/Items.h"
#include "client/tables/Products.h"
#include "sandbox/calendar/DailyValues.h"
#include "sandbox/calendar/ServerDay.h"

using namespace std;

namespace Rivu {
namespace {
	// When the visit began by which purchases are computed.
	const SavedValue<int64_t> VISIT_START{"visitStart"};
	// The highest that a shot has cost the player by then. Purchases do not fall below it.
	const SavedValue<int64_t> HIGHEST_SHOT_COST{"highestShotCost"};

	// The day on which GIFT_COINS_PER_SHOT was set.
	const SavedValue<int64_t> GIFT_RATE_DAY{"giftRateDay"};

	int64_t GiftCoinsPerShot(const Account &account)
	{
		return account.Find(Economy::GIFT_COINS_PER_SHOT).value_or(Economy::ShotCost(account));
	}

	// Free coins are a gift, too: those of the day do not fall below the worth of some shots.
	void SetGiftCoinsPerShot(Account &account, int64_t coins)
	{
		constexpr double SHOTS_OF_FREE_COINS = 12;
		account.Write(Economy::GIFT_COINS_PER_SHOT, coins);
		account.Write(Levels::LEAST_FREE_COINS, Economy::GiftOfShots(account, SHOTS_OF_FREE_COINS));
	}

	// A tenth of the usual bet on that day, as a spin counts as ten shots. A single high bet hardly changes it.
	int64_t BetPerShot(const Account &account, double day)
	{
		constexpr int64_t MIN_SPINS = 100;
		constexpr int64_t SHOTS_PER_SPIN = 10;
		const int64_t spins = max(DailyValues::CountOf(account, day, DailyValues::SPINS), MIN_SPINS);
		return DailyValues::CountOf(account, day, DailyValues::MACHINE_STAKES) / spins / SHOTS_PER_SPIN;
	}

	// A level takes some minutes: a thousand shots, or fifty spins if these cost more.
	void SetStakesOfLevel(Account &account, int64_t betPerShot = 0)
	{
		constexpr double SHOTS = 1000, SHOTS_OF_SPINS = 500;
		const double stakes = max(SHOTS * double(Economy::ShotCost(account)), SHOTS_OF_SPINS * double(betPerShot));
		account.Write(Levels::LEAST_STAKES_OF_LEVEL, Numbers::RoundToSignificant(stakes, 2));
	}

	// Gifts follow the player's stakes only up to a small part of the wallet. Otherwise gifts, wallet and bets would raise each other.
	int64_t WithinWallet(const Account &account, int64_t betPerShot)
	{
		constexpr int64_t SHOTS_IN_WALLET = 10'000;
		return min(betPerShot, account.Coins() / SHOTS_IN_WALLET);
	}

	// Sets anew each day how many coins a gift has for each of its shots.
	struct GiftRate : ServerFeature {
		explicit GiftRate(Sandbox &server) : ServerFeature(server) { Update(); }

		void Update() override
		{
			Account &account = server.account;
			if(ServerDay::WasDoneToday(account, server.Now(), GIFT_RATE_DAY))
				return;
			// Rewards of the last day go into mails first, as their windows have promised them.
			if(account.Has(GIFT_RATE_DAY))
				Mailbox::SettleMail(server);
			const optional<double> lastDay = DailyValues::LastActiveDayStart(account, server.Now());
			const int64_t betPerShot = lastDay ? BetPerShot(account, *lastDay) : 0;
			// Calendars and tracks have promised gifts for the coming days, so these never shrink.
			SetGiftCoinsPerShot(account, max({Economy::ShotCost(account), WithinWallet(account, betPerShot), GiftCoinsPerShot(account)}));
			SetStakesOfLevel(account, betPerShot);
			ServerDay::MarkDone(account, server.Now(), GIFT_RATE_DAY);
		}
	};
}

int64_t Economy::ShotCost(const Account &account) { return ConfigTables::WeaponCost(account.Read(Saved::BEST_CANNON)); }

double Economy::ValueOfItem(const Account &account, int itemId, double count)
{
	if(itemId == CurrencyId::COINS)
		return count;
	return count * (WeaponCards::IsCard(itemId) ? WeaponCards::ValueNow(account, itemId) : Config::items.At(itemId).value);
}

double Economy::EarnedShare(const Account &account, int64_t shotCost)
{
	constexpr double FULL_SHARE_COST = 0.25;
	return min(double(shotCost) / double(ShotCost(account)) / FULL_SHARE_COST, 1.);
}

int Economy::ScarcestCrystal(const Account &account, int rank)
{
	array colors{ItemId::CRYSTAL_PURPLE, ItemId::CRYSTAL_BLUE, ItemId::CRYSTAL_YELLOW, ItemId::CRYSTAL_RED};
	ranges::stable_sort(colors, {}, [&](int color) { return account.Count(color); });
	return colors[size_t(rank) % size(colors)];
}

int64_t Economy::GiftOfShots(const Account &account, double shots, int64_t minCoins)
{
	return max(Numbers::RoundToSignificant(max(shots * double(GiftCoinsPerShot(account)), 1.), 2), minCoins);
}

int64_t Economy::ScaledGift(const Account &account, int64_t coins)
{
	constexpr double MIN_SHOTS = 20;
	constexpr double COINS_PER_SHOT = 5000;
	return GiftOfShots(account, MIN_SHOTS + double(coins) / COINS_PER_SHOT, coins);
}

int64_t Economy::PurchaseCoins(const Account &account, int64_t coins, int weaponId)
{
	// For this cost of a shot the sums in the tables are right: the smallest purchase has 375 shots, which last a quarter of an hour.
	constexpr int64_t USUAL_COST = 160;
	const int64_t costOfCannon = ConfigTables::WeaponCost(max(weaponId, PurchaseCannon::Of(account)));
	const int64_t cost = max(costOfCannon, account.Read(HIGHEST_SHOT_COST));
	return Numbers::RoundToSignificant(double(max(Levels::WithLevelBonus(account, coins), coins * cost / USUAL_COST)), 3);
}

double Economy::AmountForCoupons(int shelf, double coupons)
{
	Obj<Config::ConfigShop> nearest;
	for(int id : Config::storeConfigs.rows.Keys()) {
		if(Obj<Config::ConfigShop> row = Config::GetStoreConfig(id);
			row->shop_type == shelf && (!nearest || abs(row->price - coupons) < abs(nearest->price - coupons)))
			nearest = row;
	}
	return double(nearest->number) * (1 + nearest->percent) * coupons / nearest->price;
}

int64_t Economy::PriceWithoutPack(const Account &account, int64_t coins, int64_t diamonds, int price, int weaponId)
{
	using enum Config::ConfigShop::Shelf;
	double share = double(coins) / double(PurchaseCoins(account, llround(AmountForCoupons(COINS, price)), weaponId)) +
		double(diamonds) / AmountForCoupons(DIAMONDS, price);
	return Numbers::RoundToSignificant(share * price, 2);
}

void Economy::UpdateRates(Sandbox &server)
{
	constexpr int64_t VISIT_SECONDS = 18 * DateTime::HOUR_SECONDS;
	server.Start<GiftRate>();
	Account &account = server.account;
	// A visit may last over midnight.
	if(abs(server.NowSeconds() - account.Read(VISIT_START)) < VISIT_SECONDS)
		return;
	account.Write(VISIT_START, server.NowSeconds());
	PurchaseCannon::BeginVisit(account);
	account.Write(HIGHEST_SHOT_COST, max({ShotCost(account), account.Read(HIGHEST_SHOT_COST), account.Read(GIFT_COINS_PER_SHOT)}));
}

void Economy::SetBestCannon(Account &account, int cannon)
{
	WeaponCards::KeepAllValues(account);
	account.Write(Saved::BEST_CANNON, cannon);
	SetGiftCoinsPerShot(account, max(ShotCost(account), account.Read(GIFT_COINS_PER_SHOT)));
	SetStakesOfLevel(account);
}

// Much higher stakes count at once. Gifts grow in few steps, so that windows seldom promise less than they pay.
ON_SPIN(Sandbox &server, const SpinReport &spin)
{
	constexpr int MIN_GROWTH = 2;
	Account &account = server.account;
	DailyValues::Count(account, server.Now(), DailyValues::MACHINE_STAKES, spin.paidBet);
	const int64_t betPerShot = BetPerShot(account, server.Now());
	if(int64_t coins = WithinWallet(account, betPerShot); coins >= MIN_GROWTH * GiftCoinsPerShot(account))
		SetGiftCoinsPerShot(account, coins);
	SetStakesOfLevel(account, betPerShot);
}
}
