#include "StrongPlayer.h"
#include "client/core/ItemId.h"
#include "client/player/Me.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"
#include "sandbox/calendar/DailyValues.h"
#include "sandbox/shared/ConfigTables.h"
#include "sandbox/shared/WeaponCards.h"

using namespace std;
using namespace Rivu;

namespace {
// The gains of a player who makes the requests of bench/economy/halls.txt for two weeks and takes all free things.
struct Taken {
	// The most coins that each has paid at once.
	map<Text, int64_t> coins;
	// The gifts that have brought a laser which is too weak for the cannon.
	set<Text> weakLasers;
};

// Each request's command and parameters, without those of the shop.
vector<pair<Text, Json>> ReadRequests()
{
	vector<pair<Text, Json>> requests;
	ifstream in(Paths::Root() + "bench/economy/halls.txt");
	for(Text line; getline(in, line) && line != "[shop]";) {
		istringstream words(line.substr(line.find_first_of("?!") + 1));
		Text cmd, action, name, value;
		words >> cmd >> action;
		Json params{{"action", action}, {"gameId", FISH_GAME}};
		for(; words >> name >> value;)
			params.Set(name, value);

		if(!cmd.starts_with('#') && !cmd.starts_with('['))
			requests.emplace_back(cmd, params);
	}
	return requests;
}

// Replaces a range such as "[1-9]" by one of its numbers. Returns false when there is no range.
bool ChooseFromRange(Json &params, int place)
{
	bool hasRange = false;
	for(const auto &[name, value] : params.Members()) {
		const Text range = value.ToText();
		const size_t open = range.find('[');
		if(open == Text::npos)
			continue;

		const int first = stoi(range.substr(open + 1));
		const int last = stoi(range.substr(range.find('-') + 1));
		params.Set(name, range.substr(0, open) + to_string(min(first + place, last)) + range.substr(range.find(']') + 1));
		hasRange = true;
	}
	return hasRange;
}

// Asks with these parameters, once for each number of their range.
void TakeEach(Sandbox &server, const Text &cmd, const Json &params, Taken &taken)
{
	constexpr int MOST_NUMBERS = 10;
	Account &account = server.account;
	const Text request = cmd + " " + params.At("action").ToText();
	for(int place = 0; place < MOST_NUMBERS; ++place) {
		Json chosen = params;
		const bool hasRange = ChooseFromRange(chosen, place);
		Account::Counts before = account.ItemCounts();
		server.OnRequest({{"cmd", cmd}, {"params", chosen}});

		taken.coins[request] = max(taken.coins[request], account.Coins() - before[CurrencyId::COINS]);
		for(int laser = ItemId::LASER1; laser < WeaponCards::LaserForGift(account); ++laser) {
			if(account.Count(laser) > before[laser])
				taken.weakLasers.insert(request);
		}
		if(!hasRange)
			break;
	}
}

Taken TakeAll(int cannon)
{
	constexpr int DAYS = 14;
	const vector<pair<Text, Json>> requests = ReadRequests();
	Taken taken;
	Obj<Sandbox> server = New<Sandbox>("", [](Json) {});
	Account &account = server->account;
	for(const SavedValue<int> &catches : {Saved::CATCHES, Saved::GOLDEN_CATCHES, Saved::ARMED_CATCHES, Saved::BOSS_CATCHES})
		account.Write(catches, 20'000);
	account.Write(Saved::FAN_PAGE_SEEN, false);
	account.Write(Saved::BEST_CANNON, cannon);
	account.Write(Saved::LAST_CANNON, cannon);

	for(int day = 0; day < DAYS; ++day, Sandbox::SkipTime(ServerDay::DAY_SECONDS)) {
		server->Update();
		server->Ask("bind_user", "");
		for(DailyValues::Counter task : {DailyValues::FISH, DailyValues::SHOTS, DailyValues::MINUTES, DailyValues::SPINS})
			DailyValues::Count(account, server->Now(), task, 1000);
		account.Write(Saved::REGATTA_CATCHES, {{"1", 400}, {"2", 150}, {"3", 3}});
		for(int itemId : {ItemId::TORPEDO_SHARK, ItemId::LASERBOX1, ItemId::LASERBOX3, ItemId::MONOPOLY_DICE})
			account.Set(itemId, 40);

		for(const auto &[cmd, params] : requests)
			TakeEach(*server, cmd, params, taken);
	}
	return taken;
}

// Some pages that no server opens have an example as their only answer.
bool IsAnsweredByExample(const Text &request)
{
	const Text example = Paths::Root() + "sandbox/messages/" + request + ".json";
	return Files::Exists(example) && Json::Parse(Files::ReadBytes(example)).Has("answers");
}

// Whether the account gains something at each of many equal requests, and never pays for it.
bool IsEndless(Sandbox &server, const Text &cmd, const Json &params)
{
	constexpr int REQUESTS = 50;
	for(int i = 0; i < REQUESTS; ++i) {
		Account::Counts before = server.account.ItemCounts();
		server.OnRequest({{"cmd", cmd}, {"params", params}});
		bool hasGained = false;
		for(auto [itemId, count] : Account::Counts(server.account.ItemCounts())) {
			if(count < before[itemId])
				return false;
			hasGained |= count > before[itemId];
		}
		if(!hasGained)
			return false;
	}
	return true;
}
}

struct EveryGiftTest : StrongPlayer {};

// The condition of a gift has to change when it is taken. New answers are tried by themselves, those that need more than their name by a
// line in halls.txt.
TEST_F(EveryGiftTest, NoGiftCanBeTakenAgainAndAgain)
{
	vector<pair<Text, Json>> requests = ReadRequests();
	for(const Text &name : Sandbox::KnownRequests()) {
		const Text request = name.substr(0, name.find('@'));
		if(const size_t bar = request.find('_'); bar != Text::npos && !IsAnsweredByExample(request))
			requests.emplace_back(request.substr(0, bar), Json{{"action", request.substr(bar + 1)}, {"gameId", FISH_GAME}});
	}

	for(auto &[cmd, params] : requests) {
		ChooseFromRange(params, 0);
		EXPECT_FALSE(IsEndless(*server, cmd, params)) << cmd << " " << params.Dump() << " pays again and again";
	}
}

// A sum that is the same for everybody is worth nothing to who has a strong cannon.
TEST_F(EveryGiftTest, GiftsGrowWithTheCannonWhateverPaysThem)
{
	constexpr int SHOTS = 5;
	const Taken few = TakeAll(WEAK);
	const Taken many = TakeAll(STRONG);
	for(const Text &request : many.weakLasers)
		ADD_FAILURE() << request << " brings a weak laser";

	// The fund pays for each cannon once, by its strength, and the bag buys things back at the price that it names.
	const set<Text> others{"game grow_up_fund_get_reward", "item fish_recycle"};
	int gifts = 0;
	for(const auto &[request, coins] : few.coins) {
		if(coins > 0 && !others.contains(request)) {
			++gifts;
			EXPECT_GE(many.coins.at(request), SHOTS * ConfigTables::WeaponCost(STRONG)) << request;
		}
	}
	EXPECT_GT(gifts, 20);
}
