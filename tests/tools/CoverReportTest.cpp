/*
 * Checks when a picture that lies over a sum is reported as hiding it. A plaque goes behind,
 * before and beside the sum and is made transparent, while each frame is inspected; a report is
 * due only when the solid plaque has covered the sum for long enough. The steps build on one
 * another, as the plaque keeps its place, order and alpha between them.
 */
#include "tests/walks/CoverReport.h"

#include "client/View.h"
#include "client/fish/effects/GameEffect.h"
#include "client/net/NetCenter.h"
#include "sandbox/table/TableServer.h"
#include "tests/stage/Stage.h"

#include <gtest/gtest.h>

using namespace std;
using namespace Rivu;

// A plaque and a sum of the player at a table.
struct CoverReportTest : testing::Test {
	CoverReportTest()
	{
		server->StartAnew<TableServer>(1, 1u).SetQuiet(true);
		stage.PaintFrames();
		stage.Enter("game", server);
		App::Run(1);
		sum = NewNode("sum", GameEffect::inst->node);
		sum->size = {200, 60};
		Ref<Label> text = sum->Add<Label>();
		text->text = "12,345";
		text->fontSize = 50;
		plaque = NewNode("plaque", GameEffect::inst->node);
		plaque->size = {300, 80};
		plaque->Add<Image>()->sprite = "plaque";
	}

	~CoverReportTest() override { NetCenter::UseLocalServer(nullptr); }

	Text FaultsAfter(float seconds)
	{
		constexpr float FRAME_SECONDS = 0.1f;
		// 1.5 seconds make about 15 inspections, and 0.3 seconds about 3.
		for(; seconds > 0; seconds -= FRAME_SECONDS) {
			App::RunFrame(FRAME_SECONDS);
			report.Inspect(stage);
		}
		return report.TakeFaults();
	}

	Window window{568, 320};
	// window has to be declared before it, as members are built in this order and the stage gets
	// its address.
	Stage stage{&window};
	Obj<Sandbox> server = New<Sandbox>();
	CoverReport report;
	Ref<Node> sum, plaque;
};

TEST_F(CoverReportTest, OnlyWhatHidesASumForLongerThanAMomentIsTold)
{
	plaque->ToFirst();
	EXPECT_EQ(FaultsAfter(1.5f), "") << "a sum may stand on a plaque";
	plaque->ToLast();
	EXPECT_EQ(FaultsAfter(0.3f), "") << "something passes by";
	plaque->localPos = {400, 0};
	EXPECT_EQ(FaultsAfter(1.5f), "");
	plaque->localPos = {};
	plaque->GetOrAdd<CanvasGroup>()->alpha = 0.2f;
	EXPECT_EQ(FaultsAfter(1.5f), "") << "the sum can be read through it";
	plaque->Get<CanvasGroup>()->alpha = 1;
	const Text faults = FaultsAfter(1.5f);
	EXPECT_NE(faults.find("effects/plaque"), Text::npos) << faults;
	EXPECT_NE(faults.find("12,345"), Text::npos) << faults;
}
