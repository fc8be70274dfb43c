/*
 * Checks how the purse limits the bets at a machine. The first test raises the account's coins
 * around the point where a higher bet opens, the second presses the button for the highest bet
 * with a small and a large purse.
 */
#include "sandbox/shared/Bets.h"
#include "client/View.h"
#include "client/core/GameRules.h"
#include "client/models/SlotsLevelModel.h"
#include "client/player/Me.h"
#include "client/slots/bar/SlotsGameUIBottomBet.h"
#include "client/slots/framework/SlotsModel.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/SlotsPlayer.h"

using namespace std;
using namespace Rivu;

TEST(Bets, CoinsThatHaveJustComeOpenAHigherOne)
{
	SlotsPlayer player("VudozOdidudu", SlotsServer::BY_CHANCE);
	const NS_SLOTS::SlotsLevelModel &levels = NS_SLOTS::SlotsLevelModel::Inst();
	player.sandbox->SendAnswerFile("game_data");
	App::Run(1);
	const int64_t before = levels.standing().max_bet_multiple;
	for(int spins : {GameRules::BET_UNLOCK_SPINS - 1, GameRules::BET_UNLOCK_SPINS}) {
		// Exactly enough coins for this many spins at twice the present multiple: one spin short
		// of the threshold changes nothing, the full number doubles it.
		player.sandbox->account.Set(CurrencyId::COINS, before * 2 * Bets::LOWEST * spins);
		App::Run(1);
		EXPECT_EQ(levels.standing().max_bet_multiple, spins < GameRules::BET_UNLOCK_SPINS ? before : before * 2);
	}
	EXPECT_FALSE(NS_SLOTS::SlotsLevelModel::HasLevelUp()) << "it is no new level";
}

TEST(Bets, MaxBetNeverTakesHalfAPurse)
{
	SlotsPlayer player("VadudodAvuz", SlotsServer::BY_CHANCE);
	ASSERT_TRUE(player.PlayUntilReady());

	NS_SLOTS::SlotsModel &model = NS_SLOTS::SlotsModel::Inst();
	model.SetBetPowerRange(5'000'000);
	model.ChangeBet(1000);
	Arrange(Me::gold) = 10'000'000;
	// The range goes up to 5,000,000, half of the 10,000,000 coins, yet further presses stay at
	// 1,000,000.
	for(int64_t bet : {200'000, 1'000'000, 1'000'000}) {
		FindAny<NS_SLOTS::SlotsGameUIBottomBet>()->OnBtnMaxBet();
		EXPECT_EQ(model.GetBetPower(), bet);
	}

	Arrange(Me::gold) = 100'000'000;
	FindAny<NS_SLOTS::SlotsGameUIBottomBet>()->OnBtnMaxBet();
	// With 100,000,000 coins the second press reaches the top of the range.
	FindAny<NS_SLOTS::SlotsGameUIBottomBet>()->OnBtnMaxBet();
	EXPECT_TRUE(model.IsMaxBetPower());
}
