#include "Worth.h"

#include "ConfigTables.h"
#include "Levels.h"
#include "Mailbox.h"
#include "Numbers.h"
#include "Products.h"
#include "ServerDay.h"
#include "SpinReport.h"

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

	// The worth of cards that were in the bag when the cannon grew, oldest first.
	Note<vector<int64_t>> KeptWorths(int itemId) { return {"kept" + to_string(itemId)}; }

	// The number of bought cards in the bag.
	Note<int> BoughtCards(int itemId) { return {"bought" + to_string(itemId)}; }

	// Prices of purchases go by the cannon at the beginning of the visit.
	const Note<int> BUYS_BY_CANNON{"buysBy"};
	// They go by the highest cost of a shot until then, too.
	const Note<int64_t> HIGHEST_SHOT_COST{"dearestShot"};
	// When that visit began.
	const Note<double> BUYS_SINCE{"buysSince"};

	// The coins of a gift for each shot that it is worth.
	const Note<int64_t> GIFT_SHOT_COINS{"giftShot"};
	// The day on which they were set.
	const Note<int64_t> LAST_MEASURED{"giftShotOf"};

	int64_t GiftShotCoins(const Account &account)
	{
		return account.Has(GIFT_SHOT_COINS) ? account.Read(GIFT_SHOT_COINS) : Worth::ShotCost(account);
	}

	void SetGiftShotCoins(Account &account, int64_t coins)
	{
		constexpr double SHOTS_OF_FREE_COINS = 12;
		account.Write(GIFT_SHOT_COINS, coins);
		account.Write(Levels::LEAST_FREE_COINS, Worth::GiftOfShots(account, SHOTS_OF_FREE_COINS));
	}

	// The usual bet at slot machines on that day; ten shots are a spin. A single high bet does not count.
	int64_t UsualSpinShot(const Account &account, double day)
	{
		constexpr int64_t MIN_SPINS = 100, SHOTS_PER_SPIN = 10;
		const int64_t spins = max(ServerDay::TaskProgress(account, day, ServerDay::SPINS), MIN_SPINS);
		return ServerDay::TaskProgress(account, day, ServerDay::STAKED) / spins / SHOTS_PER_SPIN;
	}

	// A level takes some minutes: so many shots, or so many spins for a player with higher stakes at slot machines.
	void SetStakesOfLevel(Account &account, int64_t spinShot = 0)
	{
		constexpr double SHOTS = 1000, SPIN_SHOTS = 500;
		const double stakes = max(SHOTS * double(Worth::ShotCost(account)), SPIN_SHOTS * double(spinShot));
		account.Write(Levels::LEAST_STAKES, Numbers::Round(stakes, 2));
	}

	// Gifts follow the player's stakes only up to a small part of the purse. Otherwise gifts, purse and bets would raise each other.
	int64_t WithinPurse(const Account &account, int64_t spinShot)
	{
		constexpr int64_t SHOTS_IN_PURSE = 10'000;
		return min(spinShot, account.Coins() / SHOTS_IN_PURSE);
	}

	int BuyersCannon(const Account &account)
	{
		return max(account.Read(account.Has(BUYS_BY_CANNON) ? BUYS_BY_CANNON : Notes::BEST_CANNON), Worth::BUYERS_CANNON);
	}

	int LaserFor(int weaponId)
	{
		const double wanted = CARD_SHOTS.at(ItemId::LASER1) * ConfigTables::WeaponCost(weaponId);
		int laser = ItemId::LASER1;
		while(laser < ItemId::LASER4 && Worth::ValueOfCard(laser, weaponId) < wanted)
			++laser;
		return laser;
	}

	// Sets the coins for gifts anew each day.
	struct GiftMeasure : ServerFeature {
		explicit GiftMeasure(Sandbox &server) : ServerFeature(server) { Update(); }

		void Update() override
		{
			Account &account = server.account;
			if(ServerDay::WasDoneToday(account, server.Now(), LAST_MEASURED))
				return;
			// Rewards of the last day go into letters first, as their windows have promised them.
			if(account.Has(LAST_MEASURED))
				Mailbox::WriteAllUncollected(server);
			const int64_t spinShot = UsualSpinShot(account, ServerDay::LastActiveDayStart(account, server.Now()));
			SetGiftShotCoins(account, max(Worth::ShotCost(account), WithinPurse(account, spinShot)));
			SetStakesOfLevel(account, spinShot);
			ServerDay::MarkDone(account, server.Now(), LAST_MEASURED);
		}
	};
}

int64_t Worth::ShotCost(const Account &account) { return ConfigTables::WeaponCost(account.Read(Notes::BEST_CANNON)); }

double Worth::EarnedShare(const Account &account, int64_t cost)
{
	constexpr double FULL_SHARE_COST = 0.25;
	return min(double(cost) / double(ShotCost(account)) / FULL_SHARE_COST, 1.);
}

double Worth::ValueOfItem(const Account &account, int itemId, double count)
{
	if(itemId == Money::COINS)
		return count;
	const double exchangeValue = ConfigTables::ReadCell("ct_item", "value", itemId);
	if(!CARD_SHOTS.contains(itemId))
		return count * exchangeValue;
	return count * max(exchangeValue, ValueOfCard(itemId, account.Read(Notes::BEST_CANNON)));
}

// The item's text promises a highest payout.
double Worth::ValueOfCard(int itemId, int weaponId)
{
	constexpr int PROMISED_FACTOR = 100;
	const double highest = ConfigTables::ReadCell("ct_item", "value", itemId) * PROMISED_FACTOR;
	return min(CARD_SHOTS.at(itemId) * ConfigTables::WeaponCost(max(weaponId, CARDS_CANNON)), highest);
}

int Worth::LaserCardFor(const Account &account, int least) { return max(LaserFor(account.Read(Notes::BEST_CANNON)), least); }

int Worth::ScarcestCrystal(const Account &account, int rank)
{
	array colors{ItemId::CRYSTAL_PURPLE, ItemId::CRYSTAL_BLUE, ItemId::CRYSTAL_YELLOW, ItemId::CRYSTAL_RED};
	ranges::stable_sort(colors, {}, [&](int color) { return account.Count(Account::Item(color)); });
	return colors[size_t(rank) % size(colors)];
}

int Worth::BoughtLaserCard(const Account &account) { return LaserFor(BuyersCannon(account)); }

double Worth::ValueOfBoughtCard(const Account &account, int itemId)
{
	return ValueOfCard(itemId, max(account.Read(Notes::BEST_CANNON), BuyersCannon(account)));
}

void Worth::SetBestCannon(Account &account, int weaponId)
{
	for(const auto &[card, shots] : CARD_SHOTS) {
		if(int64_t count = account.Count(Account::Item(card))) {
			const int64_t given = max<int64_t>(count - account.Read(BoughtCards(card)), 0);
			vector<int64_t> worths = account.Read(KeptWorths(card));
			worths.resize(size_t(given), llround(ValueOfItem(account, card)));
			account.Write(KeptWorths(card), worths);
		}
	}
	account.Write(Notes::BEST_CANNON, weaponId);
	SetGiftShotCoins(account, max(ShotCost(account), account.Read(GIFT_SHOT_COINS)));
	SetStakesOfLevel(account);
}

int64_t Worth::SpendCards(Account &account, int itemId, int count)
{
	vector<int64_t> worths = account.Read(KeptWorths(itemId));
	const int old = min(int(worths.size()), count);
	const int bought = min(account.Read(BoughtCards(itemId)), count - old);
	int64_t sum = accumulate(worths.begin(), worths.begin() + old, int64_t()) + llround(ValueOfItem(account, itemId, count - old - bought));
	if(bought) {
		sum += bought * llround(ValueOfBoughtCard(account, itemId));
		account.Increase(BoughtCards(itemId), -bought);
	}
	if(old) {
		worths.erase(worths.begin(), worths.begin() + old);
		account.Write(KeptWorths(itemId), worths);
	}
	return sum;
}

void Worth::KeepCardValue(Account &account, int itemId, int64_t coins)
{
	vector<int64_t> worths = account.Read(KeptWorths(itemId));
	worths.push_back(coins);
	account.Write(KeptWorths(itemId), worths);
}

void Worth::MarkBoughtCards(Account &account, const Json &content)
{
	for(const auto &[card, shots] : CARD_SHOTS) {
		if(Text itemName = Account::Item(card); content.Has(itemName))
			account.Increase(BoughtCards(card), content.At(itemName).As<int>());
	}
}

int64_t Worth::PurchaseCoins(const Account &account, int64_t coins, int weaponId)
{
	// For this cost of a shot the sums in the tables are right: the smallest purchase has 375 shots, which last a quarter of an hour.
	constexpr int64_t USUAL_COST = 160;
	const int64_t costOfCannon = ConfigTables::WeaponCost(max(weaponId, BuyersCannon(account)));
	const int64_t cost = max(costOfCannon, account.Read(HIGHEST_SHOT_COST));
	return Numbers::Round(double(max(Levels::RaisePurchase(account, coins), coins * cost / USUAL_COST)), 3);
}

double Worth::AmountForCoupons(int shelf, double coupons)
{
	Obj<Config::ConfigShop> nearest;
	for(int32_t id : Config::storeConfigs.rows.Keys()) {
		if(Obj<Config::ConfigShop> row = Config::GetStoreConfig(id);
			row->shop_type == shelf && (!nearest || abs(row->price - coupons) < abs(nearest->price - coupons)))
			nearest = row;
	}
	return double(nearest->number) * (1 + nearest->percent) * coupons / nearest->price;
}

int64_t Worth::PriceWithoutPack(const Account &account, int64_t coins, int64_t diamonds, int price, int weaponId)
{
	using enum Config::ConfigShop::Shelf;
	double share = double(coins) / double(PurchaseCoins(account, llround(AmountForCoupons(COINS, price)), weaponId)) +
		double(diamonds) / AmountForCoupons(DIAMONDS, price);
	return Numbers::Round(share * price, 2);
}

int64_t Worth::GiftOfShots(const Account &account, double shots, int64_t least)
{
	return max(Numbers::Round(max(shots * double(GiftShotCoins(account)), 1.), 2), least);
}

int64_t Worth::ScaledGift(const Account &account, int64_t coins)
{
	constexpr double MIN_SHOTS = 20, COINS_PER_SHOT = 5000;
	return GiftOfShots(account, MIN_SHOTS + double(coins) / COINS_PER_SHOT, coins);
}

void Worth::UpdateMeasure(Sandbox &server)
{
	constexpr double VISIT_SECONDS = 18 * DateTime::HOUR_SECONDS;
	server.Start<GiftMeasure>();
	Account &account = server.account;
	// A visit may last over midnight.
	if(abs(server.Now() - account.Read(BUYS_SINCE)) < VISIT_SECONDS)
		return;
	account.Write(BUYS_SINCE, server.Now());
	account.Write(BUYS_BY_CANNON, account.Read(Notes::BEST_CANNON));
	account.Write(HIGHEST_SHOT_COST, max({ShotCost(account), account.Read(HIGHEST_SHOT_COST), account.Read(GIFT_SHOT_COINS)}));
}

// Much higher stakes count at once. The measure grows in few steps, so that windows seldom promise less than they pay.
ON_SPIN
{
	constexpr int MIN_GROWTH = 2;
	Account &account = server.account;
	ServerDay::AddToTask(account, server.Now(), ServerDay::STAKED, spin.paidBet);
	const int64_t spinShot = UsualSpinShot(account, server.Now());
	if(int64_t coins = WithinPurse(account, spinShot); coins >= MIN_GROWTH * GiftShotCoins(account))
		SetGiftShotCoins(account, coins);
	SetStakesOfLevel(account, spinShot);
}
}
