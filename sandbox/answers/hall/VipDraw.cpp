// The draw for VIPs, with prizes from messages/game_slot_chip_lottery_get_info.json. It pays back less than the bets.
// Messages call it the chip lottery.
#include "client/core/GameRules.h"
#include "client/tables/Items.h"
#include "engine/core/Random.h"
#include "sandbox/Answer.h"
#include "sandbox/account/VipStatus.h"
#include "sandbox/calendar/DailyValues.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/News.h"

using namespace std;

namespace Rivu {
namespace {
	const SavedValue<int> VIP_DRAWS{"vipDraws"};

	// The bets to choose from, which grow with the player's cannon within limits.
	vector<int64_t> Bets(const Account &account)
	{
		constexpr int64_t BET_SHOTS[] = {300, 800, 2000};
		constexpr int64_t MIN_SHOT_COST = 100;
		constexpr int64_t MAX_SHOT_COST = 10'000;
		vector<int64_t> bets;
		for(int64_t shots : BET_SHOTS)
			bets.push_back(shots * clamp(Economy::ShotCost(account), MIN_SHOT_COST, MAX_SHOT_COST));
		return bets;
	}

	int VipLevel(const Account &account) { return VipStatus(account).level; }
	int DailyLimit(const Account &account) { return GameRules::DAILY_VIP_DRAWS + VipLevel(account); }

	double ValueOf(const Account &account, const Json &prize)
	{
		const Json item = prize.At("item");
		return Economy::ValueOfItem(account, Config::GetItemId(item.At("name").ToText()), item.At("count").As<double>());
	}

	// How often each prize comes in a million draws. The more it is worth, the rarer it is: finds by halving how much rarer, so that draws
	// pay back PAYBACK of the bet on average.
	vector<int> WeightsOf(const Account &account, const Json &pool, double bet)
	{
		constexpr double PAYBACK = 0.85;
		constexpr int SEARCH_STEPS = 40;
		constexpr double DRAWS = 1'000'000;

		vector<int> weights;
		double minRarity = -4, maxRarity = 12;

		for(int i = 0; i < SEARCH_STEPS; ++i) {
			const double rarity = (minRarity + maxRarity) / 2;
			vector<double> frequencies;
			double value = 0, sum = 0;
			for(const Json &prize : pool.Items()) {
				frequencies.push_back(pow(ValueOf(account, prize) / bet, -rarity));
				value += frequencies.back() * ValueOf(account, prize);
				sum += frequencies.back();
			}

			weights.clear();
			for(double frequency : frequencies)
				weights.push_back(int(frequency / sum * DRAWS));
			if(value / sum > bet * PAYBACK)
				minRarity = rarity;
			else
				maxRarity = rarity;
		}
		return weights;
	}

	Json ExampleInfo(const Sandbox &server) { return server.ExampleMessage("game_slot_chip_lottery_get_info").At("result").At("info"); }
}

ANSWER("game_slot_chip_lottery_get_info")
{
	Json info = ExampleInfo(server);
	const int64_t bet = params.At("bet_chip").As<int64_t>();
	const vector<int64_t> bets = Bets(account);
	info.Set("bet_scope", bets);
	info.Set("bet_chip", ranges::count(bets, bet) ? bet : bets[0]);
	info.Set("lottery_count", DailyValues::Read(account, Now(), VIP_DRAWS));
	info.Set("lottery_count_limit", DailyLimit(account));
	Reply({{"info", info}});
}

ANSWER("game_slot_chip_lottery_do_lottery")
{
	constexpr double WHEEL_SECONDS = 6;
	constexpr double GREAT_WIN_BETS = 1.5;
	enum { NOT_OPEN = -2, NO_SUCH_BET = -3, UP_TO_LIMIT = -4, NOT_ENOUGH = -5 };
	const int64_t bet = params.At("bet_chip").As<int64_t>();
	const int draws = DailyValues::Read(account, Now(), VIP_DRAWS);
	const vector<int64_t> bets = Bets(account);

	if(!VipLevel(account))
		return Refuse(NOT_OPEN);
	if(!ranges::count(bets, bet))
		return Refuse(NO_SUCH_BET);
	if(draws >= DailyLimit(account))
		return Refuse(UP_TO_LIMIT);
	if(!account.Spend(CurrencyId::COINS, bet))
		return Refuse(NOT_ENOUGH);

	DailyValues::Write(account, Now(), VIP_DRAWS, draws + 1);
	const Json pool = ExampleInfo(server).At("lottery_pool");
	const int index = Random::PickIndex(WeightsOf(account, pool, double(bet)));
	const Json prize = pool.At(index).At("item");
	account.AddRewards(prize);
	Reply({
		{"idx", index},
		{"show_type", 1},
		{"bet_chip", bet},
		{"rewards", Json::Array({prize})},
	});

	// The news comes after the wheel has stopped.
	if(ValueOf(account, pool.At(index)) >= GREAT_WIN_BETS * double(bet))
		News::Announce(server, "chip_lottery", {{"name", account.Read(Saved::NAME)}, {"rewards", Json::Array({prize})}}, WHEEL_SECONDS);
}
}
