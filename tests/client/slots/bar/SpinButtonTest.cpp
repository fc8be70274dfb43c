#include "client/core/EventCenter.h"
#include "client/slots/bar/SlotsGameUIBottomSpin.h"
#include "client/slots/framework/SlotsModel.h"
#include "tests/stage/SlotsPlayer.h"

using namespace Rivu;

// A window of the quest may open while the cells of a fortune game wait for a tap: both hold the spins.
TEST(SpinButton, WaitsForAllThatHoldIt)
{
	SlotsPlayer player("VudozOdidudu", SlotsServer::BY_CHANCE);
	ASSERT_TRUE(player.PlayUntilReady());
	EventCenter::Trigger("EVT_LOCK_SPIN");
	EventCenter::Trigger("EVT_LOCK_SPIN");
	EventCenter::Trigger("EVT_UNLOCK_SPIN");
	EXPECT_FALSE(SlotsPlayer::Spin());
	EventCenter::Trigger("EVT_UNLOCK_SPIN");
	EXPECT_TRUE(SlotsPlayer::Spin());
}

TEST(SpinButton, CountsOnlyAutomaticSpinsThatBegin)
{
	SlotsPlayer player("VudozOdidudu", SlotsServer::BY_CHANCE);
	ASSERT_TRUE(player.PlayUntilReady());
	NS_SLOTS::SlotsModel &model = NS_SLOTS::SlotsModel::Inst();
	model.OpenChoice();
	FindByName("spin")->Get<NS_SLOTS::SlotsGameUIBottomSpin>()->OnBtnAuto(10);
	EXPECT_EQ(model.AutoSpinsLeft(), 10);
	model.EndAutoSpins();
}
