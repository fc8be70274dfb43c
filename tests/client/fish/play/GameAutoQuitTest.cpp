/*
 * Checks that ten idle minutes end in a visible countdown and a single call to leave, and that
 * firing counts as activity.
 */
#include "client/fish/play/GameAutoQuit.h"
#include "client/player/Me.h"
#include "engine/system/Screen.h"
#include "tests/stage/TableFixture.h"

using namespace std;
using namespace Rivu;
using GameAutoQuitTest = TableFixture;

TEST_F(GameAutoQuitTest, WhoIsIdleForTenMinutesSeesTheLastSecondsAndLeaves)
{
	Ref<GameAutoQuit> idle = FindAny<GameAutoQuit>();
	App::Run(500, 0.25f);

	Game::play.SwitchAuto(true);
	table->SetQuiet(false);
	// 500 idle seconds and 200 with automatic fire exceed the 600 allowed, so still playing shows
	// that the shots were counted.
	App::Run(200, 0.25f);
	table->SetQuiet(true);
	EXPECT_TRUE(Game::playing()) << "the cannon fires by itself";

	idle->OnPlayerFire({Me::userId()});
	Screen::SetVisible(false);
	App::Run(587, 0.25f);
	EXPECT_FALSE(idle->tipsNode->IsActive()) << "counted from the last shot";

	// 587 + 4 seconds after the last shot make 591 of 600, so about 9 are left.
	App::Run(4, 0.1f);
	EXPECT_TRUE(idle->tipsNode->IsActive());
	int left = stoi(idle->tipsSecond->text);
	EXPECT_TRUE(left > 5 && left <= 10) << left;
	App::Run(float(left) - 1, 0.1f);
	EXPECT_EQ(idle->tipsSecond->text, "1");

	EXPECT_EQ(server->Count("table_call_leave"), 0);
	App::Run(3, 0.1f);
	EXPECT_EQ(server->Count("table_call_leave"), 1);
	EXPECT_FALSE(Game::playing());

	Game::play.SwitchAuto(false);
	Screen::SetVisible(true);
}
