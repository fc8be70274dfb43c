/*
 * Checks how a low frame rate lowers the drawing quality, and when the player hears of it. The
 * first test sets the measured rate by hand, while the second lets FPS measure frames of a chosen
 * length. The quality level lives in Settings, and the message waits until the scene changes from
 * the game to the lobby.
 */
#include "client/ui/scenes/GameQuality.h"
#include "tests/stage/Arrange.h"

#include "client/View.h"
#include "client/core/EventCenter.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/scenes/FPS.h"
#include "client/ui/windows/Popup.h"
#include "engine/system/Settings.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

TEST(GameQuality, ASlowDeviceDrawsLessAndThePlayerIsToldInTheLobby)
{
	Stage stage;
	stage.Enter("game");
	Settings::SetInt("quality_level", 1);
	Ref<GameQuality> quality = NewNode("quality")->Add<GameQuality>();

	// The level is checked before each rate is set, so the second round also proves that one slow
	// measurement is not enough. The second one lowers the level from 1 to 0.
	for(float rate : {25.f, 24.f}) {
		EXPECT_EQ(Settings::GetInt("quality_level"), 1);
		Arrange(FPS::fps2) = rate;
		quality->CheckFPS();
	}

	EXPECT_EQ(Settings::GetInt("quality_level"), 0);
	App::Run(2);
	EXPECT_FALSE(FindAny<MessageBox>()) << "not during the game";

	stage.Enter("lobby");
	for(int i = 0; i < 60 && !FindAny<MessageBox>(); ++i)
		App::Run(0.5f);
	ASSERT_TRUE(FindAny<MessageBox>());
	App::Run(1);
	FindByName("btnOk")->Get<Button>()->Press();
	App::Run(0.5f);
	EXPECT_TRUE(Popup::IsOpen("setting"));
}

TEST(GameQuality, FewPicturesOnPurposeSayNothingOfTheDevice)
{
	Stage stage;
	NewNode("fps")->Add<class FPS>();
	App::Run(40, 0.025f);
	EXPECT_NEAR(FPS::fps2(), 40, 1);

	FPS::SetIdle(true);
	// A minute at 10 frames a second would pull the rate down if idle frames were measured. The
	// two seconds at 40 afterwards have to leave it above 25.
	App::Run(60, 0.1f);
	FPS::SetIdle(false);
	App::Run(2, 0.025f);
	EXPECT_GT(FPS::fps2(), 25);
}
