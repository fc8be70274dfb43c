/*
 * Checks that a PlayerSetting puts the current userId between its two halves and forgets its mark
 * the next day.
 */
#include "client/player/PlayerSetting.h"

#include "tests/stage/StageFixture.h"

using namespace std;
using namespace Rivu;

using PlayerSettingTest = StageFixture;

TEST_F(PlayerSettingTest, TheNextPlayerOfTheDeviceHasHisOwn)
{
	const PlayerSetting tip{"tip/", "/wings"};
	Arrange(Me::userId) = 7;
	tip.SetToday();
	EXPECT_TRUE(tip.IsFromToday());
	EXPECT_TRUE(Settings::Has("tip/7/wings")) << "where older versions have stored it";

	Arrange(Me::userId) = 8;
	EXPECT_FALSE(tip.IsFromToday());

	Arrange(Me::userId) = 7;
	// Moves the server's clock, which decides what today is, by one day.
	ServerClock::SetServerTime(double(int64_t(ServerClock::NowSeconds()) + DateTime::DAY_SECONDS));
	EXPECT_FALSE(tip.IsFromToday()) << "the day after";
}
