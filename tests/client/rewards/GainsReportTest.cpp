/*
 * Checks that the report accepts a gain shown only within a sum, and still finds one that was
 * never shown.
 */
#include "tests/walks/GainsReport.h"

#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/ui/windows/UI.h"
#include "tests/stage/Stage.h"

#include <gtest/gtest.h>

using namespace std;
using namespace Rivu;

// A window tells 9,333,000 for two gains, the first of which it had shown alone before.
TEST(GainsReport, KnowsASumOfWhichAPartStoodOnTheScreenBefore)
{
	constexpr float TIME_TO_TELL = 200;
	Stage stage;
	stage.Enter("lobby");
	const Obj<Sandbox> server = New<Sandbox>("", [](Json) {});
	GainsReport report(*server);
	Ref<Label> words = NewNode("words", UI::canvas())->Add<Label>();
	auto pay = [&](int64_t coins, const char *told) {
		server->account.Add(CurrencyId::COINS, coins);
		words->text = told;
		App::Run(1);
		report.Inspect();
	};

	pay(7'111'000, "7,111,000");
	pay(2'222'000, "9,333,000");
	// The label already reads 7,111,000 + 2,222,000 = 9,333,000. It doesn't change for this third
	// gain, which must therefore be the only fault.
	pay(3'444'000, "9,333,000");
	App::Run(TIME_TO_TELL);
	report.Inspect();
	const vector<Text> faults = report.TakeFaults();
	ASSERT_EQ(faults.size(), 1u);
	EXPECT_TRUE(faults[0].find("3444000 coins") != Text::npos) << faults[0];
}
