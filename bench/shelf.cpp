// What each product brings, by price, to players who have come as far as most do on days 2, 8 and 30, and which products of
// content/config/ct_store are never sold. Coins and things count in shots of the player's best cannon. The factor behind them compares
// the whole product with what the shelf gives for the same money: it should be 1.2 to 3.5.
#include "Cashier.h"
#include "Config.h"
#include "ConfigTables.h"
#include "Files.h"
#include "ItemId.h"
#include "Products.h"
#include "Sandbox.h"
#include "ServerDay.h"
#include "Time.h"
#include "Worth.h"

using namespace std;
using namespace Rivu;

namespace {
// The usual cannons and levels of players with 25 minutes a day, see week.cpp.
constexpr struct {
	int day, cannon, level;
} DAYS[] = {
	{2, 2123, 20},
	{8, 2133, 40},
	{30, 2142, 60},
};

struct Request {
	const char *cmd, *action;
	Json params = Json::Object();
};

void Ask(Sandbox &server, const Request &request)
{
	Json params = request.params.Clone();
	params.Set("action", request.action);
	params.Set("gameId", 28);
	server.OnRequest({{"cmd", request.cmd}, {"params", params}});
}

// How a product is bought, and the requests that collect its later gains.
struct Offer {
	Text name;
	Request buy;
	vector<Request> then;
	int days = 1;
	// How many purchases are averaged: many where chance decides.
	int times = 1;
};

Offer OfferOf(const Text &id)
{
	Offer offer{id, {"store_fish", "buy", {{"prodId", id}}}, {}};
	const Text delivery = Config::DeliveryOf(id);

	if(delivery == "wheel_pack") {
		offer.then = {{"game", "discount_gift_lottery"}};
		offer.times = 500;
	}
	else if(delivery == "golden_dice") {
		offer.then = {{"slots_login_reward", "do_lottery_by_pay"}};
		offer.times = 500;
	}
	else if(delivery == "month_card") {
		offer.then = {{"game", "member_daily_reward"}};
		offer.days = 30;
	}
	else if(delivery == "growth_fund")
		offer.then = {{"game", "grow_up_fund_get_reward", {{"drawType", "2"}}}};
	return offer;
}

vector<Offer> Offers()
{
	vector<Offer> all{
		{"Money Box", {"game", "piggy_bank_buy"}, {}},
		{"Dash Pass", {"hall", "daily_task_system_buy_pass"}, {}},
	};
	for(int pack : {1, 2}) {
		Offer &growth = all.emplace_back(Offer{"Growth Pack " + to_string(pack), {"growth_gift", "buy", {{"packageId", pack}}}, {}});
		for(int level = 0; level < 5; ++level)
			growth.then.push_back({"growth_gift", "get", {{"packageId", pack}, {"levelId", level}}});
	}
	all.push_back({"Golden balls", {"store_fish", "buy", {{"prodId", "QX28TEXPINBALL0060"}}},
		vector<Request>(5, {"game", "get_pinball_v1_path", {{"b_pos", 3}}}), 1, 500});
	for(const Text &id : Config::products.rows.Keys())
		all.push_back(OfferOf(id));
	return all;
}

struct Gain {
	int64_t price = 0;
	double coins = 0, things = 0, diamonds = 0;
};

Gain Buy(const Offer &offer, int day)
{
	constexpr int64_t PLENTY = 1'000'000;
	Gain gain;
	const double opened = Sandbox::StartTime();

	for(int i = 0; i < offer.times; ++i) {
		Obj<Sandbox> server = New<Sandbox>();
		Account &account = server->account;
		account.Write(Notes::BEST_CANNON, DAYS[day].cannon);
		account.Write(Notes::LAST_CANNON, DAYS[day].cannon);
		Json level = account.notes.At("slotsLevel");
		level.Set("user_level", DAYS[day].level);
		level.Set("task_system_open", 1);
		account.notes.Set("slotsLevel", level);
		account.Set(Account::COUPONS, PLENTY);

		// Some offers exist only after the player has looked at them.
		for(const char *look : {"get_gift_store_shelves", "weapon_privilege", "gift_level_up_get_info"})
			Ask(*server, {"game", look});
		const map<Text, int64_t> before = account.ItemCounts();
		Ask(*server, offer.buy);

		// Measured after the purchase, which may have brought a stronger cannon.
		const double shot = double(Worth::ShotCost(account));
		gain.price = PLENTY - account.Count(Account::COUPONS);
		for(int passed = 0; gain.price && passed < offer.days; ++passed) {
			for(const Request &request : offer.then)
				Ask(*server, request);
			Sandbox::SkipTime(double(ServerDay::DAY));
		}

		for(const auto &[thing, count] : account.ItemCounts()) {
			const auto known = before.find(thing);
			const int64_t countBefore = known == before.end() ? 0 : known->second;
			const double more = double(count - countBefore) / offer.times;
			if(thing == Account::COINS)
				gain.coins += more / shot;
			else if(thing == Account::DIAMONDS)
				gain.diamonds += more;
			else if(const int item = Account::ItemIdOf(thing))
				gain.things += Worth::ValueOfItem(account, item, more) / shot;
		}
		Sandbox::SetStartTime(opened);
	}
	return gain;
}
}

int main()
{
	Paths::SetPackaged(Paths::Root() + "content/");
	Config::Init();

	multimap<int64_t, pair<Text, array<Gain, size(DAYS)>>> sold;
	// What the shelf gives in coins, counted in shots, and in diamonds, by price.
	map<int64_t, array<double, size(DAYS)>> coins;
	map<int64_t, double> diamonds;
	Text unsold;

	for(const Offer &offer : Offers()) {
		array<Gain, size(DAYS)> gains;
		for(size_t day = 0; day < size(DAYS); ++day)
			gains[day] = Buy(offer, int(day));
		int64_t price = ranges::max(gains, {}, &Gain::price).price;
		if(!price && !New<Sandbox>()->Feature<Cashier>().FindGoods(offer.name))
			unsold += " " + offer.name;
		else if(price)
			sold.emplace(price, pair(offer.name, gains));
		for(size_t day = 0; day < size(DAYS); ++day) {
			if(offer.name.starts_with("QX28TEXC"))
				coins[price][day] = gains[day].coins;
			else if(offer.name.starts_with("QX28TEXD"))
				diamonds[price] = gains[day].diamonds;
		}
	}

	printf("| $ | |");
	for(const auto &one : DAYS)
		printf(" day %d, %dx: coins | things | diamonds | worth |", one.day, ConfigTables::WeaponCost(one.cannon));
	printf("\n|---|---|---|---|---|---|---|---|---|---|---|---|---|---|\n");

	constexpr int64_t DOLLAR = 10;
	for(const auto &[price, goods] : sold) {
		printf("| %lld | %s |", static_cast<long long>(price / DOLLAR), goods.first.c_str());
		for(size_t day = 0; day < size(DAYS); ++day) {
			const Gain &gain = goods.second[day];
			// The largest packet on the shelf for this price or less; the rest of the money counts at the same rate.
			auto best = coins.upper_bound(price);
			int64_t packet = best == coins.begin() ? best->first : prev(best)->first;
			double worth = ((gain.coins + gain.things) / coins[packet][day] + gain.diamonds / diamonds[packet]) * double(packet) /
				double(price);
			if(gain.price)
				printf(" %.0f | %.0f | %.0f | x%.2f |", gain.coins, gain.things, gain.diamonds, worth);
			else
				printf(" – | | | |");
		}
		printf("\n");
	}

	printf("\nSold by nobody:%s\n", unsold.c_str());
	Log::TakeLines();
}
