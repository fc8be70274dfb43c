/*
 * Measures what bosses give back: a simulated player goes through many hunts or visits with one
 * cannon, and the coins and cards he wins are printed as shares of the coins he staked. Every
 * round gets a new sandbox and a seed made from the cannon and the round's number, so no account
 * carries over. Cards are valued by comparing the inventory before and after play.
 */
#include "HourReports.h"

#include "Config.h"
#include "ConfigTables.h"
#include "FishKind.h"
#include "FishTables.h"
#include "Median.h"
#include "Staging.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	// The worth of the cards won since `before`.
	double WorthOfNewCards(const Account &account, map<Text, int64_t> before)
	{
		double value = 0;
		// `before` is a copy because the brackets add a zero for a card that was not there, which
		// then counts in full.
		for(int item = ItemId::LASER1; item <= ItemId::LASER4; ++item)
			value += Worth::ValueOfItem(account, item, double(account.Count(Account::Item(item)) - before[Account::Item(item)]));
		return value;
	}
}

void PlayHunts(int cannon, int hunts)
{
	constexpr double BEAST_SECOND = 1;
	constexpr double READY_SECONDS = 22;
	constexpr double HUNT_SECONDS = 95;
	double staked = 0, coins = 0, cards = 0;
	int diamonds = 0, blows = 0, beaten = 0;

	for(int hunt = 0; hunt < hunts; ++hunt) {
		// The strength of players at other tables changes from hunt to hunt.
		Sandbox::SkipTime(1800);
		Obj<Sandbox> server = NewServer();
		Account &account = server->account;
		SetCannon(account, cannon);
		account.Write(Staging::SECONDS_TO_BEAST, BEAST_SECOND);

		server->Open<TableServer>(1, unsigned(cannon * 1000 + hunt + 1));
		TablePlayer player(*server);
		player.habits.usesItems = false;
		player.onMessage = [&](const Json &message) { beaten += message.At("result").At("action").ToText() == "big_nian_dead"; };
		player.Sit();
		// At 22 seconds a shot, at most two shots fall into the 23 seconds before the hunt.
		player.habits.secondsPerShot = READY_SECONDS;
		player.Play(BEAST_SECOND + READY_SECONDS);

		// Counting starts here, so the earlier shots stay out of the sums.
		map<Text, int64_t> before = account.ItemCounts();
		const TableSeats::Stats stats = server->Feature<TableServer>().seats.StatsOf(1);
		player.habits.secondsPerShot = 0.25;
		player.habits.hunting = TablePlayer::Hunting::ONLY;
		player.Play(HUNT_SECONDS);
		player.Leave();
		server->OnRequest({{"cmd", "game"}, {"params", {{"action", "server_big_nian_get_reward"}, {"gameId", FISH_GAME}}}});

		double paid = double(server->Feature<TableServer>().seats.StatsOf(1).paid - stats.paid);
		staked += paid;
		// The purse shows winnings less stakes, so the stakes are added back: with 1,000 staked
		// and a purse that is 200 lower, 800 came back.
		coins += double(account.Coins() - before[Account::COINS]) + paid;
		diamonds += int(account.Count(Account::DIAMONDS) - before[Account::DIAMONDS]);
		const double worthOfCards = WorthOfNewCards(account, before);
		cards += worthOfCards;
		blows += worthOfCards > 0 ? 1 : 0;
	}

	// `hunts` must be above 0, as whole numbers are divided by it; seven diamonds in four hunts
	// print as 1. Without any cards, "one of" shows the number of hunts.
	printf("%7d  %5.1f %% in coins and %4.1f %% in cards of %10.0f, %d diamonds, cards in one of %.0f; %d %% beaten\n",
		ConfigTables::WeaponCost(cannon), coins / staked * 100, cards / staked * 100, staked / hunts, diamonds / hunts,
		double(hunts) / max(blows, 1), beaten * 100 / hunts);
}

void PlayBossVisits(int cannon, int visits)
{
	constexpr double PLAY_SECONDS = 5;
	double staked = 0, paidBack = 0, cards = 0;
	int caught = 0;
	vector<double> returns;

	for(int visit = 0; visit < visits; ++visit) {
		Obj<Sandbox> server = NewServer();
		SetCannon(server->account, cannon);
		server->account.Write(Notes::BOSS_CATCHES, 1);

		server->Open<TableServer>(1, unsigned(cannon * 1000 + visit + 1));
		TablePlayer player(*server);
		player.habits.usesItems = false;
		player.habits.hunting = TablePlayer::Hunting::NEVER;
		player.habits.wants = [](int kind) {
			return ConfigTables::TypeOfFish(kind) == Config::Fish::BOSS && kind != FishKind::GOLDEN_PIG && kind != FishKind::SEA_BEAST;
		};

		player.Sit();
		map<Text, int64_t> before = server->account.ItemCounts();
		TableServer &table = server->Feature<TableServer>();
		// A visit ends only when something has been staked and no boss is left, so the division by
		// `paid` below has a divisor.
		do
			player.Play(PLAY_SECONDS);
		while(!table.seats.StatsOf(1).paid || table.water.HasBoss());

		const TableSeats::Stats stats = table.seats.StatsOf(1);
		staked += double(stats.paid);
		paidBack += double(stats.won);
		caught += stats.catches > 0 ? 1 : 0;
		cards += WorthOfNewCards(server->account, before);
		// Each visit's own return is kept, since a few great catches hide the usual result: 0, 20
		// and 400 percent have a median of 20 but a mean of 140.
		returns.push_back(double(stats.won) / double(stats.paid));
	}

	printf("%7d  %5.1f %% in coins and %4.1f %% in cards of %10.0f, the median %3.0f %%; he catches %2.0f %%\n",
		ConfigTables::WeaponCost(cannon), paidBack / staked * 100, cards / staked * 100, staked / double(returns.size()),
		Median(returns) * 100, 100. * caught / double(returns.size()));
}
}
