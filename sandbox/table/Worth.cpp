#include "Worth.h"

#include "ConfigTables.h"
#include "Levels.h"
#include "Mailbox.h"
#include "Numbers.h"
#include "Products.h"
#include "ReadNote.h"
#include "ServerDay.h"
#include "SpinReport.h"

using namespace std;

namespace Rivu {
namespace {
	// The power of each card, in shots of the player's best cannon.
	const map<int, double> CARDS{{ItemId::LASER1, 150}, {ItemId::LASER2, 200}, {ItemId::LASER3, 300}, {ItemId::LASER4, 450},
		{ItemId::NBOMB, 120}, {ItemId::SUPER_NBOMB, 1200}};

	// The worth of cards that were in the bag when the cannon grew, oldest first.
	Text Note(int itemId) { return "kept" + to_string(itemId); }
	vector<int64_t> Kept(const Account &account, int itemId) { return ReadNote<vector<int64_t>>(account, Note(itemId)); }

	// The number of bought cards in the bag.
	Text BoughtNote(int itemId) { return "bought" + to_string(itemId); }

	// The cannon at the beginning of the visit, the highest cost of a shot until then, and when that was.
	constexpr const char *BUYS_BY = "buysBy", *DEAREST = "dearestShot", *CAME = "buysSince";

	constexpr const char *MEASURE = "giftShot", *MEASURED = "giftShotOf";

	// Sets the coins for each shot of a gift.
	void SetMeasure(Account &account, int64_t shot)
	{
		constexpr double FREE_COINS = 12;
		account.notes.Set(MEASURE, shot);
		account.notes.Set(Levels::LEAST_FREE_COINS, Worth::GiftOfShots(account, FREE_COINS));
	}

	// The usual bet at slot machines on that day, in shots. A single high bet does not count.
	int64_t Habit(const Account &account, double day)
	{
		constexpr int64_t HABIT = 100, SHOTS = 10;
		return ServerDay::TaskCount(account, day, ServerDay::STAKED) / max(ServerDay::TaskCount(account, day, ServerDay::SPINS), HABIT) /
			SHOTS;
	}

	// A level takes some minutes: so many shots, or so many spins for a player with higher stakes at slot machines.
	void SetLevel(Account &account, int64_t habit = 0)
	{
		constexpr double SHOTS = 1000, FOR_SPINS = 500;
		account.notes.Set(Levels::LEAST_NEEDED,
			Numbers::Round(max(SHOTS * double(Worth::ShotCost(account)), FOR_SPINS * double(habit)), 2));
	}

	// Gifts follow the player's stakes only up to a small part of the purse. Otherwise gifts, purse and bets would raise each other.
	int64_t ForGifts(const Account &account, int64_t habit)
	{
		constexpr int64_t PURSE = 10'000;
		return min(habit, account.Coins() / PURSE);
	}

	int BuyersCannon(const Account &account)
	{
		return max(ReadNote(account, BUYS_BY, ReadNote<int>(account, "gunLevel")), Worth::BUYERS_CANNON);
	}

	int LaserFor(int weaponId)
	{
		int laser = ItemId::LASER1;
		while(laser < ItemId::LASER4 && Worth::ValueOfCard(laser, weaponId) < CARDS.at(ItemId::LASER1) * ConfigTables::WeaponCost(weaponId))
			++laser;
		return laser;
	}
}

int64_t Worth::ShotCost(const Account &account) { return ConfigTables::WeaponCost(ReadNote<int>(account, "gunLevel")); }

double Worth::EarnedShare(const Account &account, int64_t cost)
{
	constexpr double WHOLE_FROM = 0.25;
	return min(double(cost) / double(ShotCost(account)) / WHOLE_FROM, 1.);
}

double Worth::ValueOfItem(const Account &account, int itemId, double count)
{
	if(itemId == Money::COINS)
		return count;
	double sold = ConfigTables::ReadCell("ct_item", "value", itemId);
	return count * (CARDS.contains(itemId) ? max(sold, ValueOfCard(itemId, ReadNote<int>(account, "gunLevel"))) : sold);
}

// The item's text promises a highest payout.
double Worth::ValueOfCard(int itemId, int weaponId)
{
	constexpr int PROMISE = 100;
	return min(CARDS.at(itemId) * ConfigTables::WeaponCost(max(weaponId, CARDS_CANNON)),
		double(ConfigTables::ReadCell("ct_item", "value", itemId) * PROMISE));
}

int Worth::LaserCardFor(const Account &account, int least) { return max(LaserFor(ReadNote<int>(account, "gunLevel")), least); }

int Worth::ScarcestCrystal(const Account &account, int place)
{
	array colours{ItemId::CRYSTAL_PURPLE, ItemId::CRYSTAL_BLUE, ItemId::CRYSTAL_YELLOW, ItemId::CRYSTAL_RED};
	ranges::stable_sort(colours, {}, [&](int colour) { return account.Count(Account::Item(colour)); });
	return colours[size_t(place) % size(colours)];
}

int Worth::BoughtLaserCard(const Account &account) { return LaserFor(BuyersCannon(account)); }

double Worth::ValueOfBoughtCard(const Account &account, int itemId)
{
	return ValueOfCard(itemId, max(ReadNote<int>(account, "gunLevel"), BuyersCannon(account)));
}

void Worth::SetBestCannon(Account &account, int weaponId)
{
	for(const auto &[card, shots] : CARDS)
		if(int64_t count = account.Count(Account::Item(card))) {
			vector<int64_t> kept = Kept(account, card);
			kept.resize(size_t(max<int64_t>(count - ReadNote<int64_t>(account, BoughtNote(card)), 0)), llround(ValueOfItem(account, card)));
			account.notes.Set(Note(card), kept);
		}
	account.notes.Set("gunLevel", weaponId);
	SetMeasure(account, max(ShotCost(account), ReadNote<int64_t>(account, MEASURE)));
	SetLevel(account);
}

int64_t Worth::SpendCards(Account &account, int itemId, int count)
{
	vector<int64_t> kept = Kept(account, itemId);
	size_t old = min(kept.size(), size_t(count));
	int bought = min(ReadNote<int>(account, BoughtNote(itemId)), count - int(old));
	int64_t worth = accumulate(kept.begin(), kept.begin() + long(old), int64_t()) +
		llround(ValueOfItem(account, itemId, count - int(old) - bought));
	if(bought) {
		worth += bought * llround(ValueOfBoughtCard(account, itemId));
		account.notes.Set(BoughtNote(itemId), ReadNote<int>(account, BoughtNote(itemId)) - bought);
	}
	if(old) {
		kept.erase(kept.begin(), kept.begin() + long(old));
		account.notes.Set(Note(itemId), kept);
	}
	return worth;
}

void Worth::KeepCardValue(Account &account, int itemId, int64_t coins)
{
	vector<int64_t> kept = Kept(account, itemId);
	kept.push_back(coins);
	account.notes.Set(Note(itemId), kept);
}

void Worth::MarkBoughtCards(Account &account, const Json &content)
{
	for(const auto &[card, shots] : CARDS)
		if(Text thing = Account::Item(card); content.Has(thing))
			account.notes.Set(BoughtNote(card), ReadNote<int>(account, BoughtNote(card)) + content.At(thing).As<int>());
}

namespace {
	struct GiftMeasure : ServerFeature {
		explicit GiftMeasure(Sandbox &server) : ServerFeature(server) { Update(); }

		void Update() override
		{
			Account &account = server.account;
			if(ServerDay::WasDoneToday(account, server.Now(), MEASURED))
				return;
			// Rewards of the last day go into letters first, as their windows have promised them.
			if(account.notes.Has(MEASURED))
				Mailbox::WriteAllUncollected(server);
			const int64_t habit = Habit(account, ServerDay::LastActiveDay(account, server.Now()));
			SetMeasure(account, max(Worth::ShotCost(account), ForGifts(account, habit)));
			SetLevel(account, habit);
			account.notes.Set(MEASURED, ServerDay::DayNumber(server.Now()));
		}
	};
}

int64_t Worth::PurchaseCoins(const Account &account, int64_t coins, int weaponId)
{
	// For this shot the sums in the tables are right: the smallest purchase has 375 shots, which last a quarter of an hour.
	constexpr int64_t SHOT = 160;
	int64_t shot = std::max<int64_t>(ConfigTables::WeaponCost(max(weaponId, BuyersCannon(account))), ReadNote<int64_t>(account, DEAREST));
	return Numbers::Round(double(std::max(Levels::RaisePurchase(account, coins), coins * shot / SHOT)), 3);
}

double Worth::AmountForCoupons(int shelf, double coupons)
{
	Obj<Config::ConfigShop> nearest;
	for(int32_t id : Config::storeConfigs.rows.Keys())
		if(Obj<Config::ConfigShop> row = Config::GetStoreConfig(id);
			row->shop_type == shelf && (!nearest || abs(row->price - coupons) < abs(nearest->price - coupons)))
			nearest = row;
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
	return max(Numbers::Round(max(shots * double(ReadNote(account, MEASURE, ShotCost(account))), 1.), 2), least);
}

int64_t Worth::ScaledGift(const Account &account, int64_t coins)
{
	constexpr double SHOTS = 20, A_SHOT_MORE = 5000;
	return GiftOfShots(account, SHOTS + double(coins) / A_SHOT_MORE, coins);
}

void Worth::UpdateMeasure(Sandbox &server)
{
	constexpr double A_NIGHT_AGO = 18 * 3600;
	server.Feature<GiftMeasure>();
	Account &account = server.account;
	// A visit may last over midnight.
	if(abs(server.Now() - ReadNote<double>(account, CAME)) < A_NIGHT_AGO)
		return;
	account.notes.Set(CAME, server.Now());
	account.notes.Set(BUYS_BY, ReadNote<int>(account, "gunLevel"));
	account.notes.Set(DEAREST, max({ShotCost(account), ReadNote<int64_t>(account, DEAREST), ReadNote<int64_t>(account, MEASURE)}));
}

// Much higher stakes count at once. The measure grows in few steps, so that windows seldom promise less than they pay.
ON_SPIN
{
	constexpr int STEP = 2;
	Account &account = server.account;
	ServerDay::CountTask(account, server.Now(), ServerDay::STAKED, spin.paidBet);
	const int64_t habit = Habit(account, server.Now());
	if(int64_t shot = ForGifts(account, habit); shot >= STEP * ReadNote(account, MEASURE, Worth::ShotCost(account)))
		SetMeasure(account, shot);
	SetLevel(account, habit);
}
}
