/*
 * Checks when a ShineEffectMonitor hides the effects in its list: while a window hangs below the
 * node tagged Popup, and while the guide has not reached its end. The monitor looks at both as
 * frames run, so each change is followed by one.
 */
#include "tests/stage/Arrange.h"
#include "tests/stage/StageFixture.h"

#include "client/slots/quests/SlotsNoviceModel.h"

using namespace std;

using ShineEffectMonitorTest = StageFixture;

TEST_F(ShineEffectMonitorTest, NothingShinesBelowAnOpenWindowNorBeforeTheGuide)
{
	using NS_SLOTS::SlotsNoviceModel;
	Arrange(SlotsNoviceModel::Inst().guide_states) = SlotsNoviceModel::OVER;
	Ref<Node> top = Show(R"(  /popup: { tag: Popup }
  /hall: { ShineEffectMonitor: { ShineEffects: [shine] }, /shine: { Image: star } }
)");
	Ref<Node> shine = top->Find("hall/shine");
	EXPECT_TRUE(shine->IsActive());

	Ref<Node> window = NewNode("window", top->Find("popup"));
	App::RunFrame(0.01f);
	EXPECT_FALSE(shine->IsActive());
	DestroyNow(window);
	App::RunFrame(0.01f);
	EXPECT_TRUE(shine->IsActive());

	Arrange(SlotsNoviceModel::Inst().guide_states) = SlotsNoviceModel::TO_CHOOSE;
	App::RunFrame(0.01f);
	EXPECT_FALSE(shine->IsActive());
}
