// The draw for VIPs, with prizes from messages/game_slot_chip_lottery_get_info.json. It pays back less than the stakes.
// Messages call it the chip lottery.
#include "Answer.h"
#include "GameRules.h"
#include "Items.h"
#include "News.h"
#include "Random.h"
#include "ServerDay.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	// The draws of a day.
	const Note<int> LOTTERY_DRAWS{"chipLottery"};

	// The stakes to choose from, which grow with the player's cannon within limits.
	vector<int64_t> Stakes(const Account &account)
	{
		// The player's shot cost is first brought into the limits. A cost of 50 counts as 100 and
		// gives stakes of 30,000, 80,000 and 200,000; a cost of 20,000 counts as 10,000.
		constexpr int64_t STAKE_SHOTS[] = {300, 800, 2000};
		constexpr int64_t MIN_SHOT_COST = 100;
		constexpr int64_t MAX_SHOT_COST = 10'000;
		vector<int64_t> stakes;
		for(int64_t shots : STAKE_SHOTS)
			stakes.push_back(shots * clamp(Worth::ShotCost(account), MIN_SHOT_COST, MAX_SHOT_COST));
		return stakes;
	}

	int VipLevel(const Account &account) { return account.Read(Notes::VIP).level; }
	// Each VIP level adds one draw a day to the basic number.
	int DailyLimit(const Account &account) { return GameRules::DAILY_VIP_DRAWS + VipLevel(account); }

	double ValueOf(const Account &account, const Json &prize)
	{
		const Json item = prize.At("item");
		return Worth::ValueOfItem(account, Config::GetItemId(item.At("name").ToText()), item.At("count").As<double>());
	}

	// The more a prize is worth, the rarer it is. Finds by halving how much rarer, so that draws pay back PAYBACK of the stake on average.
	vector<double> WeightsOf(const Account &account, const Json &pool, double stake)
	{
		// Draws return 85% of the stake on average, if a rarity between the two bounds below can
		// reach that.
		constexpr double PAYBACK = 0.85;
		constexpr int SEARCH_STEPS = 40;

		vector<double> weights;
		// A negative rarity favours dear prizes, for pools that would otherwise pay too little.
		double minRarity = -4, maxRarity = 12;

		// Each step halves the range of 16, so 40 steps leave far less than a billionth of it.
		for(int i = 0; i < SEARCH_STEPS; ++i) {
			const double rarity = (minRarity + maxRarity) / 2;
			double value = 0, sum = 0;
			weights.clear();
			for(const Json &prize : pool.Items()) {
				// At rarity 1, a prize worth twice the stake weighs 0.5 and one worth half of it
				// weighs 2. Prizes must be worth more than 0, as a power of 0 with a negative
				// exponent is infinite.
				weights.push_back(pow(ValueOf(account, prize) / stake, -rarity));
				value += weights.back() * ValueOf(account, prize);
				sum += weights.back();
			}
			// The weighted average falls as the rarity grows. If it is above the goal, the answer
			// lies in the upper half, otherwise in the lower one.
			if(value / sum > stake * PAYBACK)
				minRarity = rarity;
			else
				maxRarity = rarity;
		}
		// These are the weights of the last step. They do not add up to 1, so DrawIndex scales its
		// roll by their sum.
		return weights;
	}

	int DrawIndex(const vector<double> &weights)
	{
		double roll = double(Random::Range(0.f, 1.f)) * accumulate(weights.begin(), weights.end(), 0.);
		int index = 0;
		// Takes weights off the roll until it falls below 0. With weights 2, 1, 1 and a roll of
		// 2.5, it goes to 0.5 and -0.5, which gives index 1. The loop stops at the last index, so
		// a roll equal to the sum or a rounding error cannot run past the end.
		while(index + 1 < ssize(weights) && (roll -= weights[index]) >= 0)
			++index;
		return index;
	}

	Json ExampleInfo(const Sandbox &server)
	{
		// The clone lets the info answer fill in the player's values without touching the example
		// message.
		return server.ExampleMessage("game_slot_chip_lottery_get_info").At("result").At("info").Clone();
	}
}

ANSWER("game_slot_chip_lottery_get_info")
{
	Json info = ExampleInfo(server);
	const int64_t stake = params.At("bet_chip").As<int64_t>();
	const vector<int64_t> stakes = Stakes(account);
	info.Set("bet_scope", stakes);
	// A stake from before the cannon changed may no longer be on offer. The smallest one takes its
	// place.
	info.Set("bet_chip", ranges::count(stakes, stake) ? stake : stakes[0]);
	info.Set("lottery_count", ServerDay::Read(account, Now(), LOTTERY_DRAWS));
	info.Set("lottery_count_limit", DailyLimit(account));
	Reply({{"info", info}});
}

ANSWER("game_slot_chip_lottery_do_lottery")
{
	constexpr double WHEEL_SECONDS = 6;
	constexpr double GREAT_WIN_STAKES = 1.5;
	// The codes count up from -5, so NOT_OPEN is -2.
	enum { NOT_ENOUGH = -5, UP_TO_LIMIT, NO_SUCH_STAKE, NOT_OPEN };
	const int64_t stake = params.At("bet_chip").As<int64_t>();
	const int draws = ServerDay::Read(account, Now(), LOTTERY_DRAWS);
	const vector<int64_t> stakes = Stakes(account);

	// VIP level 0 may not draw at all, although DailyLimit would still give a number for it.
	if(!VipLevel(account))
		return Refuse(NOT_OPEN);
	if(!ranges::count(stakes, stake))
		return Refuse(NO_SUCH_STAKE);
	if(draws >= DailyLimit(account))
		return Refuse(UP_TO_LIMIT);
	// Charging comes last, because it takes the coins: no refusal may follow it.
	if(!account.Charge(Account::COINS, stake))
		return Refuse(NOT_ENOUGH);

	ServerDay::Write(account, Now(), LOTTERY_DRAWS, draws + 1);
	const Json pool = ExampleInfo(server).At("lottery_pool");
	// The weights are worked out for the stake just paid, so a higher stake makes dear prizes
	// likelier and keeps the same payback.
	const int index = DrawIndex(WeightsOf(account, pool, double(stake)));
	const Json prize = pool.At(index).At("item");
	account.Add(prize.At("name").ToText(), prize.At("count").As<int64_t>());
	Reply({
		{"idx", index},
		{"show_type", 1},
		{"bet_chip", stake},
		{"rewards", Json::Array({prize})},
	});

	// The news comes after the wheel has stopped.
	if(ValueOf(account, pool.At(index)) >= GREAT_WIN_STAKES * double(stake))
		News::Announce(server, "chip_lottery", {{"name", account.Read(Notes::NAME)}, {"rewards", Json::Array({prize})}}, WHEEL_SECONDS);
}
}
