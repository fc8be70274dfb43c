/*
 * Keeps the latest wins in the account and builds the list of winners for messages. Add stores a
 * win; ToJson joins the stored wins with a few fixed ones under other players' names, then sets
 * the highest apart from the rest.
 */
#include "PigWinners.h"

#include "sandbox/shared/OtherPlayers.h"

using namespace std;

namespace Rivu {
namespace {
	using Win = PigWinners::Win;

	// The last wins, the newest first.
	const SavedValue<vector<Win>> PIG_WINS{"pigWins"};

	Json WinToJson(const Win &win, int64_t now)
	{
		return {
			{"name", win.name},
			{"purl", ""},
			{"vipLevel", win.vip},
			{"lotteryChip", win.coins},
			{"minGunLv", win.stake},
			{"spoils", win.share},
			{"fromNow", now - win.winTime},
		};
	}

	// All wins, also some from before the player's first visit.
	vector<Win> AllWins(const Account &account, int64_t now)
	{
		struct EarlierWin {
			int seatId, robot;
			int64_t coins;
			int stake, share, secondsAgo;
		};
		constexpr EarlierWin EARLIER_WINS[] = {
			{.seatId = 1, .robot = 2, .coins = 1'840'000, .stake = 9000, .share = 20, .secondsAgo = 5400},
			{.seatId = 1, .robot = 0, .coins = 412'000, .stake = 3000, .share = 12, .secondsAgo = 9100},
			{.seatId = 2, .robot = 0, .coins = 97'500, .stake = 300, .share = 8, .secondsAgo = 14'000},
			{.seatId = 1, .robot = 1, .coins = 2'930'000, .stake = 9000, .share = 30, .secondsAgo = 51'000},
			{.seatId = 2, .robot = 2, .coins = 268'000, .stake = 3000, .share = 10, .secondsAgo = 70'000},
		};

		vector<Win> wins = account.Read(PIG_WINS);
		for(const auto &[seatId, robot, coins, stake, share, secondsAgo] : EARLIER_WINS) {
			auto [name, vip] = OtherPlayers::ProfileOf(account, OtherPlayers::UserIdAt(seatId, robot));
			// The age counts back from now, so a fixed win looks equally old at each request: the
			// first is 5400 seconds old whenever the list is built.
			wins.push_back({.name = name, .vip = vip, .winTime = now - secondsAgo, .coins = coins, .stake = stake, .share = share});
		}
		return wins;
	}
}

void PigWinners::Add(Account &account, const Win &newest)
{
	constexpr size_t KEPT_WINS = 10;
	vector<Win> wins = account.Read(PIG_WINS);
	// Inserting at the front keeps the newest first, so that the resize drops the oldest. Without
	// the min, a short list would be filled up with blank wins.
	wins.insert(wins.begin(), newest);
	wins.resize(min(wins.size(), KEPT_WINS));
	account.Write(PIG_WINS, wins);
}

Json PigWinners::ToJson(const Account &account, int64_t now)
{
	const vector<Win> wins = AllWins(account, now);
	// The fixed wins keep the list from being empty, so there is an element to dereference below.
	// Of equal wins the first counts as highest; comparing iterators, not coins, leaves the others
	// in the list.
	const auto highest = ranges::max_element(wins, {}, &Win::coins);
	Json others = Json::Array();
	for(auto win = wins.begin(); win != wins.end(); ++win) {
		if(win != highest)
			others.Append(WinToJson(*win, now));
	}
	return {{"highestRecord", WinToJson(*highest, now)}, {"recordList", others}};
}
}
