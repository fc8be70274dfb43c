/*
 * Checks when the hint how to fire is given: it comes back after one second of firing but stays
 * away after forty, also at the next table.
 */
#include "client/fish/panels/PlayerGuide.h"

#include "engine/system/Settings.h"
#include "tests/stage/TableFixture.h"

using namespace std;
using namespace Rivu;

// A newcomer who has never fired.
struct PlayerGuideTest : TableFixture {
	void SetUp() override
	{
		// Must go before the fixture sets up the table, or the player would start with an earlier
		// test's progress.
		Settings::Remove("shots_to_learn");
		TableFixture::SetUp();
		table->SetQuiet(false);
	}

	static void FireFor(float seconds)
	{
		Game::play.SwitchAuto(true);
		App::Run(seconds);
		Game::play.SwitchAuto(false);
	}

	// Waits until the hint how to fire is due again.
	static bool IsHintGiven()
	{
		// Waits one second longer than the guide's interval. Without a guide there is nothing to
		// wait for.
		App::Run(FindAny<PlayerGuide>() ? FindAny<PlayerGuide>()->repeatTime + 1 : 0);
		return bool(FindByName("ui_yindao_kaipao_tishi"));
	}
};

TEST_F(PlayerGuideTest, ExplainsHowToFireAgainAfterAFewShots)
{
	EXPECT_TRUE(IsHintGiven());
	FireFor(1);
	EXPECT_TRUE(IsHintGiven()) << "a few shots may be chance";
}

TEST_F(PlayerGuideTest, ExplainsNothingToWhoHasFiredOften)
{
	FireFor(40);
	EXPECT_FALSE(IsHintGiven());
	Sit();
	EXPECT_FALSE(IsHintGiven()) << "nor at the next table";
}
