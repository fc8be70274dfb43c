/*
 * Turns wins into banner messages. TellOwnWin compares the machine's running totals with an
 * earlier copy, while TellWinElsewhere makes up a win for a randomly picked other player. Both
 * fill a GreatWin for Tell, which numbers and sends it.
 */
#include "WinBanners.h"

#include "client/core/GameRules.h"
#include "engine/core/Random.h"
#include "sandbox/shared/OtherPlayers.h"

using namespace std;

namespace Rivu {
void WinBanners::TellOwnWin(const MachineLogic &machine, const MachineLogic::Totals &before)
{
	constexpr int MEGA_BETS = 25;
	constexpr int SUPER_BETS = 50;
	constexpr int EPIC_BETS = 100;
	const int64_t won = machine.GetTotals().won - before.won;
	// At a bet of 1,000, 25,000 coins are the least that is told, 50,000 are super and 100,000
	// epic. This holds for jackpots, too.
	if(won < machine.Bet() * MEGA_BETS)
		return;

	GreatWin win{
		.userId = Account::USER_ID,
		.name = server.account.Read(Saved::NAME),
		.gameId = machine.GameId(),
		.kind = "mega",
		.coins = won,
	};
	if(won >= machine.Bet() * EPIC_BETS)
		win.kind = "epic";
	else if(won >= machine.Bet() * SUPER_BETS)
		win.kind = "super";

	// Of several jackpots the greatest counts.
	for(Jackpot jackpot : Jackpots::ALL) {
		// A later match overwrites an earlier one, so ALL must run from the least jackpot to the
		// greatest. Without coins, Tell picks the action that shows no number.
		if(const size_t i = size_t(jackpot); machine.GetTotals().jackpots[i] > before.jackpots[i]) {
			win.kind = Jackpots::NameOf(jackpot);
			win.coins.reset();
		}
	}
	Tell(win);
}

void WinBanners::TellWinElsewhere(const MachineLogic &machine)
{
	constexpr int64_t WIN_STEP = 50'000;
	constexpr int JACKPOT_ONE_IN = 3;
	const int64_t userId = OtherPlayers::UserIdAt(Random::Range(1, GameRules::SEATS + 1), Random::Range(0, OtherPlayers::ROBOTS_PER_SEAT));
	GreatWin win{
		.userId = userId, .name = OtherPlayers::NameOf(server.account, userId), .gameId = machine.GameId(), .kind = "major", .coins = {}};
	if(!machine.HasJackpots() || Random::Range(0, JACKPOT_ONE_IN) != 0) {
		win.kind = "mega";
		win.coins = WIN_STEP * Random::Range(30, 90);
	}
	Tell(win);
}

void WinBanners::Tell(const GreatWin &win)
{
	const Json params{
		{"banner_id", ++bannerCount},
		{"userId", win.userId},
		{"gameId", win.gameId},
		{"chip", win.coins.value_or(0)},
		{"win_type", win.kind},
		{"name", win.name},
		{"purl", ""},
	};

	// The outer gameId and userId are the same for every banner; the winner and the machine stand
	// in params.
	server.Send("banner",
		{
			{"action", win.coins ? "jackpot_num_banner" : "jackpot_no_num_banner"},
			{"gameId", HALL_GAME},
			{"userId", Account::USER_ID},
			{"params", params},
		});
}
}
