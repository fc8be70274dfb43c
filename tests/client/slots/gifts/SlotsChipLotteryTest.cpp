/*
 * Runs the light of the chip lottery to three prizes in the same window and checks that only the
 * mask of the drawn one is off.
 */
#include "client/slots/gifts/SlotsChipLottery.h"

#include "client/ui/windows/Popup.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;
using namespace NS_SLOTS;

TEST(ChipLottery, LightStopsOnTheDrawnPrize)
{
	Stage stage;
	stage.SkipFrames();
	stage.Enter("slotsHall");

	Ref<Node> window = Popup::Show("slots_chip_lottery", "chip_lottery");
	App::Run(0.5f);
	Ref<SlotsChipLotteryFlash> light = window->FindFirst<SlotsChipLotteryFlash>();
	// Without its listeners, a stop has no effects that could disturb the next run.
	light->onStop.Clear();

	for(int prize : {0, 7, 19}) {
		light->Run(prize);
		App::Run(9);
		for(int i = 0; i < light->itemMasks.Size(); ++i)
			EXPECT_EQ(light->itemMasks.At(i)->IsActive(), i != prize) << prize;
	}
}
