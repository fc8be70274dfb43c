#include "Economy.h"

#include "ConfigTables.h"
#include "Levels.h"
#include "Mailbox.h"
#include "SpinReport.h"
#include "client/core/Numbers.h"
#include "client/tables/Products.h"
#include "sandbox/calendar/DailyValues.h"
#include "sandbox/calendar/ServerDay.h"

using namespace std;

namespace Rivu {
namespace {
	// The power of each card, in shots of the player's best cannon.
	const map<int, double> CARD_SHOTS{
		{ItemId::LASER1, 150},
		{ItemId::LASER2, 200},
		{ItemId::LASER3, 300},
		{ItemId::LASER4, 450},
		{ItemId::NBOMB, 120},
		{ItemId::SUPER_NBOMB, 1200},
	};

	// The payments of the cards that were in the bag when the cannon grew, the oldest first.
	SavedValue<vector<int64_t>> KeptCardValues(int itemId) { return {"kept" + to_string(itemId)}; }

	// The number of bought cards in the bag.
	SavedValue<int> BoughtCards(int itemId) { return {"bought" + to_string(itemId)}; }

	// The cannon by which purchases are computed: the best one when the visit began.
	const SavedValue<int> PURCHASE_CANNON{"buysBy"};
	// The highest that a shot has cost the player by then. Purchases do not fall below it.
	const SavedValue<int64_t> HIGHEST_SHOT_COST{"dearestShot"};
	// When PURCHASE_CANNON and HIGHEST_SHOT_COST were set.
	const SavedValue<double> PURCHASE_CANNON_TIME{"buysSince"};

	// The day on which GIFT_COINS_PER_SHOT was set.
	const SavedValue<int64_t> GIFT_RATE_DAY{"giftShotOf"};

	int64_t GiftCoinsPerShot(const Account &account)
	{
		return account.Has(Economy::GIFT_COINS_PER_SHOT) ? account.Read(Economy::GIFT_COINS_PER_SHOT) : Economy::ShotCost(account);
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
		account.Write(Levels::LEAST_STAKES, Numbers::Round(stakes, 2));
	}

	// Gifts follow the player's stakes only up to a small part of the wallet. Otherwise gifts, wallet and bets would raise each other.
	int64_t WithinWallet(const Account &account, int64_t betPerShot)
	{
		constexpr int64_t SHOTS_IN_WALLET = 10'000;
		return min(betPerShot, account.Coins() / SHOTS_IN_WALLET);
	}

	int PurchaseCannon(const Account &account)
	{
		const SavedValue<int> &cannon = account.Has(PURCHASE_CANNON) ? PURCHASE_CANNON : Saved::BEST_CANNON;
		return max(account.Read(cannon), Economy::MIN_PURCHASE_CANNON);
	}

	// The weakest laser that can bring at least as much as the usual one does with this cannon.
	int WeakestFittingLaser(int weaponId)
	{
		const double minValue = CARD_SHOTS.at(ItemId::LASER1) * ConfigTables::WeaponCost(weaponId);
		int laser = ItemId::LASER1;
		while(laser < ItemId::LASER4 && Economy::ValueOfCard(laser, weaponId) < minValue)
			++laser;
		return laser;
	}

	// Sets anew each day how many coins a gift has for each of its shots.
	struct GiftRate : ServerFeature {
		explicit GiftRate(Sandbox &server) : ServerFeature(server) { Update(); }

		void Update() override
		{
			Account &account = server.account;
			if(ServerDay::WasDoneToday(account, server.Now(), GIFT_RATE_DAY))
				return;
			// Rewards of the last day go into letters first, as their windows have promised them.
			if(account.Has(GIFT_RATE_DAY))
				Mailbox::SettleMail(server);
			const optional<double> lastDay = DailyValues::LastActiveDayStart(account, server.Now());
			const int64_t betPerShot = lastDay ? BetPerShot(account, *lastDay) : 0;
			SetGiftCoinsPerShot(account, max(Economy::ShotCost(account), WithinWallet(account, betPerShot)));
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
	const double exchangeValue = ConfigTables::ReadCell("ct_item", "value", itemId);
	if(!CARD_SHOTS.contains(itemId))
		return count * exchangeValue;
	return count * max(exchangeValue, ValueOfCard(itemId, account.Read(Saved::BEST_CANNON)));
}

double Economy::EarnedShare(const Account &account, int64_t shotCost)
{
	constexpr double FULL_SHARE_COST = 0.25;
	return min(double(shotCost) / double(ShotCost(account)) / FULL_SHARE_COST, 1.);
}

int Economy::ScarcestCrystal(const Account &account, int rank)
{
	array colors{ItemId::CRYSTAL_PURPLE, ItemId::CRYSTAL_BLUE, ItemId::CRYSTAL_YELLOW, ItemId::CRYSTAL_RED};
	ranges::stable_sort(colors, {}, [&](int color) { return account.Count(Account::Item(color)); });
	return colors[size_t(rank) % size(colors)];
}

int64_t Economy::GiftOfShots(const Account &account, double shots, int64_t minCoins)
{
	return max(Numbers::Round(max(shots * double(GiftCoinsPerShot(account)), 1.), 2), minCoins);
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
	const int64_t costOfCannon = ConfigTables::WeaponCost(max(weaponId, PurchaseCannon(account)));
	const int64_t cost = max(costOfCannon, account.Read(HIGHEST_SHOT_COST));
	return Numbers::Round(double(max(Levels::WithLevelBonus(account, coins), coins * cost / USUAL_COST)), 3);
}

double Economy::AmountForCoupons(int shelf, double coupons)
{
	Obj<Config::ConfigShop> nearest;
	for(int32_t id : Config::storeConfigs.rows.Keys()) {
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
	return Numbers::Round(share * price, 2);
}

void Economy::UpdateRates(Sandbox &server)
{
	constexpr double VISIT_SECONDS = 18 * DateTime::HOUR_SECONDS;
	server.Start<GiftRate>();
	Account &account = server.account;
	// A visit may last over midnight.
	if(abs(server.Now() - account.Read(PURCHASE_CANNON_TIME)) < VISIT_SECONDS)
		return;
	account.Write(PURCHASE_CANNON_TIME, server.Now());
	account.Write(PURCHASE_CANNON, account.Read(Saved::BEST_CANNON));
	account.Write(HIGHEST_SHOT_COST, max({ShotCost(account), account.Read(HIGHEST_SHOT_COST), account.Read(GIFT_COINS_PER_SHOT)}));
}

// The item's text promises a highest payout.
double Economy::ValueOfCard(int itemId, int weaponId)
{
	constexpr int PROMISED_FACTOR = 100;
	const double highest = ConfigTables::ReadCell("ct_item", "value", itemId) * PROMISED_FACTOR;
	return min(CARD_SHOTS.at(itemId) * ConfigTables::WeaponCost(max(weaponId, MIN_CARD_CANNON)), highest);
}

int Economy::LaserCardForGift(const Account &account, int least)
{
	return max(WeakestFittingLaser(account.Read(Saved::BEST_CANNON)), least);
}

int Economy::LaserCardForSale(const Account &account) { return WeakestFittingLaser(PurchaseCannon(account)); }

double Economy::ValueOfBoughtCard(const Account &account, int itemId)
{
	return ValueOfCard(itemId, max(account.Read(Saved::BEST_CANNON), PurchaseCannon(account)));
}

void Economy::SetBestCannon(Account &account, int cannon)
{
	for(const auto &[card, shots] : CARD_SHOTS) {
		if(int64_t count = account.Count(Account::Item(card))) {
			const int64_t given = max<int64_t>(count - account.Read(BoughtCards(card)), 0);
			vector<int64_t> values = account.Read(KeptCardValues(card));
			values.resize(size_t(given), llround(ValueOfItem(account, card)));
			account.Write(KeptCardValues(card), values);
		}
	}
	account.Write(Saved::BEST_CANNON, cannon);
	SetGiftCoinsPerShot(account, max(ShotCost(account), account.Read(GIFT_COINS_PER_SHOT)));
	SetStakesOfLevel(account);
}

int64_t Economy::SpendCards(Account &account, int itemId, int count)
{
	vector<int64_t> values = account.Read(KeptCardValues(itemId));
	const int old = min(int(values.size()), count);
	const int bought = min(account.Read(BoughtCards(itemId)), count - old);
	int64_t sum = accumulate(values.begin(), values.begin() + old, int64_t());
	sum += llround(ValueOfItem(account, itemId, count - old - bought));

	if(bought) {
		sum += bought * llround(ValueOfBoughtCard(account, itemId));
		account.Increase(BoughtCards(itemId), -bought);
	}
	if(old) {
		values.erase(values.begin(), values.begin() + old);
		account.Write(KeptCardValues(itemId), values);
	}

	return sum;
}

void Economy::MarkBoughtCards(Account &account, const Json &content)
{
	for(const auto &[card, shots] : CARD_SHOTS) {
		if(Text itemName = Account::Item(card); content.Has(itemName))
			account.Increase(BoughtCards(card), content.At(itemName).As<int>());
	}
}

void Economy::KeepCardValue(Account &account, int itemId, int64_t coins)
{
	vector<int64_t> values = account.Read(KeptCardValues(itemId));
	values.push_back(coins);
	account.Write(KeptCardValues(itemId), values);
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
