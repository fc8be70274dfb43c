#include "tests/walks/SceneReport.h"

#include "client/View.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/places/TableStage.h"
#include "client/ui/windows/UI.h"
#include "tests/stage/TableFixture.h"

using namespace std;
using namespace Rivu;

using SceneReportTest = TableFixture;

TEST_F(SceneReportTest, OnlyWhatTheTableLeavesOverASceneIsTold)
{
	constexpr float FRAME_SECONDS = 0.1f;
	auto newPicture = [](const Text &name, Ref<Node> parent, Vec2 size) {
		Ref<Node> picture = NewNode(name, parent);
		picture->size = size;
		picture->Add<Image>()->sprite = "white";
		return picture;
	};
	Ref<Node> scene = newPicture("scene", UI::canvas(), {3000, 2000});
	newPicture("hero", scene, {200, 200});
	Ref<Node> stray = newPicture("stray", UI::canvas(), {100, 100});
	newPicture("catch", GameEffect::inst->node, {100, 100});
	TableStage::BeginScene(scene);

	SceneReport report;
	for(float seconds = 0; seconds < 1.5f; seconds += FRAME_SECONDS) {
		App::RunFrame(FRAME_SECONDS);
		report.Inspect();
	}
	const Text faults = report.TakeFaults();
	EXPECT_NE(faults.find("Canvas/stray"), Text::npos) << faults;
	for(const char *part : {"hero", "catch"})
		EXPECT_EQ(faults.find(part), Text::npos) << faults;
	DestroyNow(scene);
	DestroyNow(stray);
}
