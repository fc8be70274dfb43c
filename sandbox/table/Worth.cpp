#include "Worth.h"

#include "ConfigTables.h"
#include "Levels.h"
#include "Mailbox.h"
#include "Numbers.h"
#include "Products.h"
#include "ReadNote.h"
#include "ServerDay.h"
#include "Spins.h"

using namespace std;

namespace Rivu {
namespace {
	// The power of each card, in shots of the player's best cannon.
	const map<int, double> CARDS{{ItemId::LASER1, 150}, {ItemId::LASER2, 200}, {ItemId::LASER3, 300}, {ItemId::LASER4, 450},
		{ItemId::NBOMB, 120}, {ItemId::SUPER_NBOMB, 1200}};

	// The worth of cards that were in the bag when the cannon grew, oldest first.
	Text Note(int itemId) { return "kept" + to_string(itemId); }
	vector<int64_t> Kept(const Books &books, int itemId) { return ReadNote<vector<int64_t>>(books, Note(itemId)); }

	// The number of bought cards in the bag.
	Text BoughtNote(int itemId) { return "bought" + to_string(itemId); }

	// The cannon at the beginning of the visit, the highest cost of a shot until then, and when that was.
	constexpr const char *BUYS_BY = "buysBy", *DEAREST = "dearestShot", *CAME = "buysSince";

	constexpr const char *MEASURE = "giftShot", *MEASURED = "giftShotOf";

	// Sets the coins for each shot of a gift.
	void SetMeasure(Books &books, int64_t shot)
	{
		constexpr double FREE_COINS = 12;
		books.notes.Set(MEASURE, shot);
		books.notes.Set(Levels::LEAST_FREE_COINS, Worth::Gift(books, FREE_COINS));
	}

	// The usual bet at slot machines on that day, in shots. A single high bet does not count.
	int64_t Habit(const Books &books, double day)
	{
		constexpr int64_t HABIT = 100, SHOTS = 10;
		return ServerDay::Done(books, day, ServerDay::STAKED) / max(ServerDay::Done(books, day, ServerDay::SPINS), HABIT) / SHOTS;
	}

	// A level takes some minutes: so many shots, or so many spins for a player with higher stakes at slot machines.
	void SetLevel(Books &books, int64_t habit = 0)
	{
		constexpr double SHOTS = 1000, FOR_SPINS = 500;
		books.notes.Set(Levels::LEAST_NEEDED, Numbers::Rounded(max(SHOTS * double(Worth::Shot(books)), FOR_SPINS * double(habit)), 2));
	}

	// Gifts follow the player's stakes only up to a small part of the purse. Otherwise gifts, purse and bets would raise each other.
	int64_t ForGifts(const Books &books, int64_t habit)
	{
		constexpr int64_t PURSE = 10'000;
		return min(habit, books.Coins() / PURSE);
	}

	int BuyersCannon(const Books &books) { return max(ReadNote(books, BUYS_BY, ReadNote<int>(books, "gunLevel")), Worth::BUYERS_CANNON); }

	int LaserFor(int weaponId)
	{
		int laser = ItemId::LASER1;
		while(laser < ItemId::LASER4 && Worth::OfCard(laser, weaponId) < CARDS.at(ItemId::LASER1) * ConfigTables::Cost(weaponId))
			++laser;
		return laser;
	}
}

int64_t Worth::Shot(const Books &books) { return ConfigTables::Cost(ReadNote<int>(books, "gunLevel")); }

double Worth::Part(const Books &books, int64_t cost)
{
	constexpr double WHOLE_FROM = 0.25;
	return min(double(cost) / double(Shot(books)) / WHOLE_FROM, 1.);
}

double Worth::Of(const Books &books, int itemId, double count)
{
	if(itemId == Money::COINS)
		return count;
	double sold = ConfigTables::Cell("ct_item", "value", itemId);
	return count * (CARDS.contains(itemId) ? max(sold, OfCard(itemId, ReadNote<int>(books, "gunLevel"))) : sold);
}

// The item's text promises a highest payout.
double Worth::OfCard(int itemId, int weaponId)
{
	constexpr int PROMISE = 100;
	return min(CARDS.at(itemId) * ConfigTables::Cost(max(weaponId, CARDS_CANNON)),
		double(ConfigTables::Cell("ct_item", "value", itemId) * PROMISE));
}

int Worth::Laser(const Books &books, int least) { return max(LaserFor(ReadNote<int>(books, "gunLevel")), least); }
int Worth::Crystal(const Books &books, int place)
{
	array colours{ItemId::CRYSTAL_PURPLE, ItemId::CRYSTAL_BLUE, ItemId::CRYSTAL_YELLOW, ItemId::CRYSTAL_RED};
	ranges::stable_sort(colours, {}, [&](int colour) { return books.Count(Books::Item(colour)); });
	return colours[size_t(place) % size(colours)];
}

int Worth::BoughtLaser(const Books &books) { return LaserFor(BuyersCannon(books)); }

double Worth::OfBoughtCard(const Books &books, int itemId)
{
	return OfCard(itemId, max(ReadNote<int>(books, "gunLevel"), BuyersCannon(books)));
}

void Worth::Grow(Books &books, int weaponId)
{
	for(const auto &[card, shots] : CARDS)
		if(int64_t count = books.Count(Books::Item(card))) {
			vector<int64_t> kept = Kept(books, card);
			kept.resize(size_t(max<int64_t>(count - ReadNote<int64_t>(books, BoughtNote(card)), 0)), llround(Of(books, card)));
			books.notes.Set(Note(card), kept);
		}
	books.notes.Set("gunLevel", weaponId);
	SetMeasure(books, max(Shot(books), ReadNote<int64_t>(books, MEASURE)));
	SetLevel(books);
}

int64_t Worth::Spend(Books &books, int itemId, int count)
{
	vector<int64_t> kept = Kept(books, itemId);
	size_t old = min(kept.size(), size_t(count));
	int bought = min(ReadNote<int>(books, BoughtNote(itemId)), count - int(old));
	int64_t worth = accumulate(kept.begin(), kept.begin() + long(old), int64_t()) + llround(Of(books, itemId, count - int(old) - bought));
	if(bought) {
		worth += bought * llround(OfBoughtCard(books, itemId));
		books.notes.Set(BoughtNote(itemId), ReadNote<int>(books, BoughtNote(itemId)) - bought);
	}
	if(old) {
		kept.erase(kept.begin(), kept.begin() + long(old));
		books.notes.Set(Note(itemId), kept);
	}
	return worth;
}

void Worth::Keep(Books &books, int itemId, int64_t coins)
{
	vector<int64_t> kept = Kept(books, itemId);
	kept.push_back(coins);
	books.notes.Set(Note(itemId), kept);
}

void Worth::KeepBought(Books &books, const Json &content)
{
	for(const auto &[card, shots] : CARDS)
		if(Text thing = Books::Item(card); content.Has(thing))
			books.notes.Set(BoughtNote(card), ReadNote<int>(books, BoughtNote(card)) + content.At(thing).As<int>());
}

namespace {
	struct GiftMeasure : ServerFeature {
		explicit GiftMeasure(Sandbox &server) : ServerFeature(server) { Update(); }
		void Update() override
		{
			Books &books = server.books;
			if(ServerDay::Has(books, server.Now(), MEASURED))
				return;
			// Rewards of the last day go into letters first, as their windows have promised them.
			if(books.notes.Has(MEASURED))
				Mailbox::WriteAllLeft(server);
			const int64_t habit = Habit(books, ServerDay::Before(books, server.Now()));
			SetMeasure(books, max(Worth::Shot(books), ForGifts(books, habit)));
			SetLevel(books, habit);
			books.notes.Set(MEASURED, ServerDay::Number(server.Now()));
		}
	};
}

int64_t Worth::Bought(const Books &books, int64_t coins, int weaponId)
{
	// For this shot the sums in the tables are right: the smallest purchase has 375 shots, which last a quarter of an hour.
	constexpr int64_t SHOT = 160;
	int64_t shot = std::max<int64_t>(ConfigTables::Cost(max(weaponId, BuyersCannon(books))), ReadNote<int64_t>(books, DEAREST));
	return Numbers::Rounded(double(std::max(Levels::Bought(books, coins), coins * shot / SHOT)), 3);
}

double Worth::OnShelf(int shelf, double coupons)
{
	Obj<Config::ConfigShop> nearest;
	for(int32_t id : Config::storeConfigs.rows.Keys())
		if(Obj<Config::ConfigShop> row = Config::GetStoreConfig(id);
			row->shop_type == shelf && (!nearest || abs(row->price - coupons) < abs(nearest->price - coupons)))
			nearest = row;
	return double(nearest->number) * (1 + nearest->percent) * coupons / nearest->price;
}

int64_t Worth::Singly(const Books &books, int64_t coins, int64_t diamonds, int price, int weaponId)
{
	enum { COINS = 1, DIAMONDS };
	double share = double(coins) / double(Bought(books, llround(OnShelf(COINS, price)), weaponId)) +
		double(diamonds) / OnShelf(DIAMONDS, price);
	return Numbers::Rounded(share * price, 2);
}

int64_t Worth::Gift(const Books &books, double shots, int64_t least)
{
	return max(Numbers::Rounded(max(shots * double(ReadNote(books, MEASURE, Shot(books))), 1.), 2), least);
}

int64_t Worth::Grown(const Books &books, int64_t coins)
{
	constexpr double SHOTS = 20, A_SHOT_MORE = 5000;
	return Gift(books, SHOTS + double(coins) / A_SHOT_MORE, coins);
}

void Worth::Measure(Sandbox &server)
{
	constexpr double A_NIGHT_AGO = 18 * 3600;
	server.At<GiftMeasure>();
	Books &books = server.books;
	// A visit may last over midnight.
	if(abs(server.Now() - ReadNote<double>(books, CAME)) < A_NIGHT_AGO)
		return;
	books.notes.Set(CAME, server.Now());
	books.notes.Set(BUYS_BY, ReadNote<int>(books, "gunLevel"));
	books.notes.Set(DEAREST, max({Shot(books), ReadNote<int64_t>(books, DEAREST), ReadNote<int64_t>(books, MEASURE)}));
}

// Much higher stakes count at once. The measure grows in few steps, so that windows seldom promise less than they pay.
SPUN
{
	constexpr int STEP = 2;
	Books &books = server.books;
	ServerDay::Count(books, server.Now(), ServerDay::STAKED, spun.paid);
	const int64_t habit = Habit(books, server.Now());
	if(int64_t shot = ForGifts(books, habit); shot >= STEP * ReadNote(books, MEASURE, Worth::Shot(books)))
		SetMeasure(books, shot);
	SetLevel(books, habit);
}
}
