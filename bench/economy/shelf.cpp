// Prints the contents of each product, by price, to players who have come as far as most do on days 2, 8 and 30, and which products of
// content/config/ct_store are never sold. Coins and things count in shots of the player's best cannon. The factor behind them compares
// the whole product with what the shelf gives for the same money: it should be 1.2 to 3.5.
#include "client/core/CannonLevel.h"
#include "client/core/GameRules.h"
#include "client/core/ItemId.h"
#include "client/tables/Config.h"
#include "client/tables/Products.h"
#include "engine/scene/Time.h"
#include "engine/system/Paths.h"
#include "sandbox/Sandbox.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/shared/Cashier.h"
#include "sandbox/shared/ConfigTables.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/Levels.h"

using namespace std;
using namespace Rivu;

namespace {
// The usual cannons and levels of players with 25 minutes a day, see week.cpp.
constexpr struct {
	int day, cannon, level;
} DAYS[] = {
	{.day = 2, .cannon = CannonLevel::X1500, .level = 20},
	{.day = 8, .cannon = CannonLevel::X8000, .level = 40},
	{.day = 30, .cannon = CannonLevel::X25000, .level = 60},
};

struct Request {
	const char *cmd, *action;
	Json params = Json::Object();
};

void Ask(Sandbox &server, const Request &request)
{
	Json params = request.params;
	params.Set("gameId", FISH_GAME);
	server.Ask(request.cmd, request.action, params);
}

// How a product is bought, and the requests that collect its later gains.
struct Offer {
	Text name;
	Request buy;
	vector<Request> laterRequests = {};
	int days = 1;
	// How many purchases are averaged: many where chance decides.
	int times = 1;
};

Offer OfferOf(const Text &id)
{
	Offer offer{.name = id, .buy = {"store_fish", "buy", {{"prodId", id}}}};
	const Text delivery = Config::DeliveryOf(id);

	if(delivery == "wheel_pack") {
		offer.laterRequests = {{"game", "discount_gift_lottery"}};
		offer.times = 500;
	}
	else if(delivery == "golden_dice") {
		offer.laterRequests = {{"slots_login_reward", "do_lottery_by_pay"}};
		offer.times = 500;
	}
	else if(delivery == "month_card") {
		offer.laterRequests = {{"game", "member_daily_reward"}};
		offer.days = 30;
	}
	else if(delivery == "growth_fund")
		offer.laterRequests = {{"game", "grow_up_fund_get_reward", {{"drawType", "2"}}}};
	return offer;
}

vector<Offer> AllOffers()
{
	vector<Offer> all{
		{.name = "Money Box", .buy = {"game", "piggy_bank_buy"}},
		{.name = "Dash Pass", .buy = {"hall", "daily_task_system_buy_pass"}},
	};

	for(int pack : {1, 2}) {
		const Offer offer{.name = "Growth Pack " + to_string(pack), .buy = {"growth_gift", "buy", {{"packageId", pack}}}};
		Offer &growth = all.emplace_back(offer);
		for(int level = 0; level < 5; ++level)
			growth.laterRequests.push_back({"growth_gift", "get", {{"packageId", pack}, {"levelId", level}}});
	}

	all.push_back({
		.name = "Golden balls",
		.buy = {"store_fish", "buy", {{"prodId", "QX28TEXPINBALL0060"}}},
		.laterRequests = vector<Request>(5, {"game", "get_pinball_v1_path", {{"b_pos", 3}}}),
		.times = 500,
	});

	for(const Text &id : Config::products.rows.Keys())
		all.push_back(OfferOf(id));
	return all;
}

struct Gain {
	int64_t price = 0;
	// Coins and things count in shots.
	double coins = 0, things = 0, diamonds = 0;
};

// Gives the player what most have by that day.
void BringToDay(Account &account, int day)
{
	account.Write(Saved::BEST_CANNON, DAYS[day].cannon);
	account.Write(Saved::LAST_CANNON, DAYS[day].cannon);
	LevelProgress level = account.Read(Saved::LEVEL_PROGRESS);
	level.level = DAYS[day].level;
	account.Write(Saved::LEVEL_PROGRESS, level);
}

// The average of all times that the offer is bought.
Gain Buy(const Offer &offer, int day)
{
	constexpr int64_t PLENTY_OF_COUPONS = 1'000'000;
	Gain gain;
	const double startTime = Sandbox::StartTime();

	for(int i = 0; i < offer.times; ++i) {
		Obj<Sandbox> server = New<Sandbox>();
		Account &account = server->account;
		BringToDay(account, day);
		account.Set(CurrencyId::COUPONS, PLENTY_OF_COUPONS);

		// Some offers exist only after the player has looked at them.
		for(const char *look : {"get_gift_store_shelves", "weapon_privilege", "gift_level_up_get_info"})
			Ask(*server, {"game", look});
		const Account::Counts before = account.ItemCounts();
		Ask(*server, offer.buy);

		// Measured after the purchase, which may have brought a stronger cannon.
		const double shot = double(Economy::ShotCost(account));
		gain.price = PLENTY_OF_COUPONS - account.Count(CurrencyId::COUPONS);
		for(int passed = 0; gain.price && passed < offer.days; ++passed) {
			for(const Request &request : offer.laterRequests)
				Ask(*server, request);
			Sandbox::SkipTime(double(ServerDay::DAY_SECONDS));
		}

		for(const auto &[itemId, count] : account.ItemCounts()) {
			const auto entry = before.find(itemId);
			const int64_t countBefore = entry == before.end() ? 0 : entry->second;
			const double more = double(count - countBefore) / offer.times;
			if(itemId == CurrencyId::COINS)
				gain.coins += more / shot;
			else if(itemId == CurrencyId::DIAMONDS)
				gain.diamonds += more;
			else if(Account::IsInBag(itemId))
				gain.things += Economy::ValueOfItem(account, itemId, more) / shot;
		}
		Sandbox::SetStartTime(startTime);
	}
	return gain;
}

struct Product {
	Text name;
	int64_t price = 0;
	array<Gain, size(DAYS)> gains{};
};

Product MeasureOffer(const Offer &offer)
{
	Product product{offer.name};
	for(size_t day = 0; day < size(DAYS); ++day) {
		product.gains[day] = Buy(offer, int(day));
		product.price = max(product.price, product.gains[day].price);
	}
	return product;
}

// The contents of the plain packets of coins and diamonds, by price.
struct Shelf {
	// Coins count in shots.
	map<int64_t, array<double, size(DAYS)>> coins;
	map<int64_t, double> diamonds;

	void Add(const Product &product)
	{
		for(size_t day = 0; day < size(DAYS); ++day) {
			if(product.name.starts_with("QX28TEXC"))
				coins[product.price][day] = product.gains[day].coins;
			else if(product.name.starts_with("QX28TEXD"))
				diamonds[product.price] = product.gains[day].diamonds;
		}
	}

	// How much more the product gives than the largest packet for its price or less; the rest of the money counts at the same rate.
	double ValueOf(const Product &product, size_t day)
	{
		const auto dearer = coins.upper_bound(product.price);
		const int64_t packet = dearer == coins.begin() ? dearer->first : prev(dearer)->first;
		const Gain &gain = product.gains[day];
		const double packets = (gain.coins + gain.things) / coins[packet][day] + gain.diamonds / diamonds[packet];
		return packets * double(packet) / double(product.price);
	}
};

void PrintHeading()
{
	printf("| $ | |");
	for(const auto &[day, cannon, level] : DAYS)
		printf(" day %d, %dx: coins | things | diamonds | worth |", day, ConfigTables::WeaponCost(cannon));
	printf("\n|---|---|---|---|---|---|---|---|---|---|---|---|---|---|\n");
}

void PrintRow(const Product &product, Shelf &shelf)
{
	printf("| %lld | %s |", static_cast<long long>(product.price / GameRules::COUPONS_PER_DOLLAR), product.name.c_str());
	for(size_t day = 0; day < size(DAYS); ++day) {
		const Gain &gain = product.gains[day];
		if(gain.price)
			printf(" %.0f | %.0f | %.0f | x%.2f |", gain.coins, gain.things, gain.diamonds, shelf.ValueOf(product, day));
		else
			printf(" – | | | |");
	}
	printf("\n");
}
}

int main()
{
	Paths::SetPackaged(Paths::Root() + "content/");
	Config::Init();

	vector<Product> sold;
	Shelf shelf;
	Text unsold;
	for(const Offer &offer : AllOffers()) {
		const Product product = MeasureOffer(offer);
		shelf.Add(product);
		if(product.price)
			sold.push_back(product);
		else if(!New<Sandbox>()->Feature<Cashier>().FindGoods(offer.name))
			unsold += " " + offer.name;
	}

	ranges::stable_sort(sold, {}, &Product::price);
	PrintHeading();
	for(const Product &product : sold)
		PrintRow(product, shelf);
	printf("\nSold by nobody:%s\n", unsold.c_str());
	Log::TakeLines();
}
