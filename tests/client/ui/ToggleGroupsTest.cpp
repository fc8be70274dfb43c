/*
 * Checks that a group styles the labels inside its toggles by which one is on, after a refresh and
 * after a change.
 */
#include "client/ui/widgets/ToggleGroups.h"

#include "tests/stage/StageFixture.h"

using namespace std;
using namespace Rivu;

using ToggleGroupsTest = StageFixture;

TEST_F(ToggleGroupsTest, TogglesAreStyledByTheirGroup)
{
	Ref<Node> top = Show(R"(  /tabs: { ToggleGroup, UIToggleGroup: { normal: white, select: FF0000, selectFontSize: 30 },
    /1..2: { Toggle, /Background: { /Text: { Label: { fontSize: 20 } } } } }
)");
	Ref<Node> tabs = top->Find("tabs");
	tabs->Get<UIToggleGroup>()->Refresh();
	auto text = [&](const char *tab) { return tabs->Find(tab)->Find("Background/Text")->Get<Label>(); };
	EXPECT_EQ(text("2")->fontSize, 30);
	EXPECT_EQ(text("1")->color, Color());
	// Turning 1 on turns 2 off, so 2 falls back to the normal white, which equals Color().
	tabs->Find("1")->Get<Toggle>()->SetOn(true);
	EXPECT_EQ(text("1")->color, (Color{1, 0, 0, 1}));
	EXPECT_EQ(text("2")->color, Color());
}
