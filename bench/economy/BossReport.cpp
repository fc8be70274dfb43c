/*
 * Plays rounds in which a simulated player fires at bosses, and prints how much of the stake comes
 * back in coins and in cards. PrintHunts adds up hunts of a fixed length for the Sea Beast, while
 * PrintBossVisits lets the player go on until the other bosses are gone. Both take a new server
 * for each round and compare the account's counts before and after, so the first count has to come
 * before the shots that matter.
 */
#include "HourReports.h"

#include "RichPlayer.h"
#include "bench/Median.h"
#include "client/core/FishKind.h"
#include "client/tables/Config.h"
#include "client/tables/FishTables.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/shared/ConfigTables.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/FishFacts.h"

using namespace std;

namespace Rivu {
namespace {
	// The worth of the cards won since `before`.
	double WorthOfNewCards(const Account &account, Account::Counts before)
	{
		double value = 0;
		// The ids from LASER1 to LASER4 have to be consecutive, as the loop goes through every
		// number between them.
		for(int item = ItemId::LASER1; item <= ItemId::LASER4; ++item)
			value += Economy::ValueOfItem(account, item, double(account.Count(item) - before[item]));
		return value;
	}

	// What a hunt for the Sea Beast has taken and given.
	struct HuntResult {
		double staked = 0, coins = 0;
		// The worth of the cards, in coins.
		double cards = 0;
		int diamonds = 0;
		bool isBeaten = false;
	};

	HuntResult PlayHunt(int cannon, int number)
	{
		constexpr double BEAST_SECOND = 1;
		constexpr double READY_SECONDS = 22;
		constexpr double HUNT_SECONDS = 95;
		// The strength of players at other tables changes from hunt to hunt.
		Sandbox::SkipTime(1800);
		Obj<Sandbox> server = NewServer();
		Account &account = server->account;
		GiveCannon(account, cannon);
		account.Write(TestSettings::SECONDS_TO_BEAST, BEAST_SECOND);

		HuntResult hunt;
		// Hunt 3 with cannon 20 starts with 20003. Hunts 1 to 1000 of one cannon never share a
		// number with those of the next.
		server->StartAnew<TableServer>(1, unsigned(cannon * 1000 + number));
		TablePlayer player(*server);
		player.habits.usesItems = false;
		player.onMessage = [&](const Json &message) { hunt.isBeaten |= message.At("result").At("action").ToText() == "big_nian_dead"; };
		player.Sit();
		// With 22 seconds per shot the player hardly fires in the 23 seconds before the beast is
		// hunted.
		player.habits.secondsPerShot = READY_SECONDS;
		player.Play(BEAST_SECOND + READY_SECONDS);

		// The counts start after the wait, so that its few shots fall out of the result.
		Account::Counts before = account.ItemCounts();
		const int64_t paidBefore = server->Feature<TableServer>().seats.StatsOf(1).paid;
		player.habits.secondsPerShot = 0.25;
		player.habits.hunting = TablePlayer::Hunting::ONLY;
		player.Play(HUNT_SECONDS);
		player.Leave();
		// The reward is asked for before the balances are read, or its coins, diamonds and cards
		// would be missing.
		server->Ask("game", "server_big_nian_get_reward", {{"gameId", FISH_GAME}});

		hunt.staked = double(server->Feature<TableServer>().seats.StatsOf(1).paid - paidBefore);
		// The stake has already left the wallet, so it is added back: 1000 staked and a wallet 200
		// lower mean that 800 came back.
		hunt.coins = double(account.Coins() - before[CurrencyId::COINS]) + hunt.staked;
		hunt.diamonds = int(account.Count(CurrencyId::DIAMONDS) - before[CurrencyId::DIAMONDS]);
		hunt.cards = WorthOfNewCards(account, before);
		return hunt;
	}
}

void PrintHunts(int cannon, int hunts)
{
	HuntResult all;
	int huntsWithCards = 0, beaten = 0;
	for(int number = 1; number <= hunts; ++number) {
		const HuntResult hunt = PlayHunt(cannon, number);
		all.staked += hunt.staked;
		all.coins += hunt.coins;
		all.cards += hunt.cards;
		all.diamonds += hunt.diamonds;
		huntsWithCards += hunt.cards > 0 ? 1 : 0;
		beaten += hunt.isBeaten ? 1 : 0;
	}

	// The shares divide sums by sums, so a hunt with a higher stake weighs more. Diamonds and the
	// beaten share are whole-number divisions, which need at least one hunt: 7 diamonds in 2 hunts
	// print as 3.
	printf("%7d  %5.1f %% in coins and %4.1f %% in cards of %10.0f, %d diamonds, cards in one of %.0f; %d %% beaten\n",
		ConfigTables::WeaponCost(cannon), all.coins / all.staked * 100, all.cards / all.staked * 100, all.staked / hunts,
		all.diamonds / hunts, double(hunts) / max(huntsWithCards, 1), beaten * 100 / hunts);
}

void PrintBossVisits(int cannon, int visits)
{
	constexpr double PLAY_SECONDS = 5;
	double staked = 0, paidBack = 0, cards = 0;
	int caught = 0;
	vector<double> returns;

	for(int visit = 0; visit < visits; ++visit) {
		Obj<Sandbox> server = NewServer();
		GiveCannon(server->account, cannon);
		// One earlier catch, since the first boss of an account pays more than later ones.
		server->account.Write(Saved::BOSS_CATCHES, 1);

		server->StartAnew<TableServer>(1, unsigned(cannon * 1000 + visit + 1));
		TablePlayer player(*server);
		player.habits.usesItems = false;
		player.habits.hunting = TablePlayer::Hunting::NEVER;
		player.habits.wants = [](int kind) {
			return FishFacts::TypeOfFish(kind) == Config::Fish::BOSS && kind != FishKind::GOLDEN_PIG && kind != FishKind::SEA_BEAST;
		};

		player.Sit();
		Account::Counts before = server->account.ItemCounts();
		TableServer &table = server->Feature<TableServer>();
		// Until the first shot is paid the loop waits for a boss, and after that it ends at the
		// first check without one. It also ensures that the stake is not zero when the return is
		// worked out below.
		do
			player.Play(PLAY_SECONDS);
		while(!table.seats.StatsOf(1).paid || table.fishes.HasBoss());

		const TableSeats::Stats stats = table.seats.StatsOf(1);
		staked += double(stats.paid);
		paidBack += double(stats.won);
		caught += stats.catches > 0 ? 1 : 0;
		cards += WorthOfNewCards(server->account, before);
		returns.push_back(double(stats.won) / double(stats.paid));
	}

	printf("%7d  %5.1f %% in coins and %4.1f %% in cards of %10.0f, the median %3.0f %%; the player catches %2.0f %%\n",
		ConfigTables::WeaponCost(cannon), paidBack / staked * 100, cards / staked * 100, staked / double(returns.size()),
		Median(returns) * 100, 100. * caught / double(returns.size()));
}
}
