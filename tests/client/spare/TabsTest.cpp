/*
 * Presses the buttons of a tab group and checks which choices reach the owner's callback and which
 * pictures the tabs show. A choice is reported by its position in the group, and a locked group
 * ignores presses.
 */
#include "client/spare/Tabs.h"

#include "tests/stage/StageFixture.h"

using namespace std;
using namespace Rivu;

namespace {
// Collects the reported positions. The test keeps it in a local reference, since the callback is
// made from a plain pointer to it.
struct Owner : Shared {
	void OnTab(int index) { chosenTabs.push_back(index); }
	vector<int> chosenTabs;
};
}

using TabsTest = StageFixture;

TEST_F(TabsTest, TabsSwapTheirPicturesUnlessTheyAreLocked)
{
	Ref<Node> top = Show(R"(  /tabs: { UITagGroup: { Toggles: ./* },
    /1: { Button, UITag, Image: tab-open, UITagTriggerSprite: { Target: ., DefaultSprite: tab-closed, SwapSprite: tab-open } },
    /2: { Button, UITag, Image: tab-closed, UITagTriggerSprite: { Target: ., DefaultSprite: tab-closed, SwapSprite: tab-open } } }
)");

	Ref<AppWidgets::UITagGroup> tabs = top->Find("tabs")->Get<AppWidgets::UITagGroup>();
	Obj<Owner> owner = New<Owner>();
	tabs->OnTagChange = {owner.Get(), &Owner::OnTab};
	auto press = [&](const char *tab) { top->Find("tabs")->Find(tab)->Get<Button>()->Press(); };

	press("1");
	tabs->IsLock = true;
	press("2");
	// Neither the tab that is already open nor a press under the lock is reported.
	EXPECT_TRUE(owner->chosenTabs.empty());

	tabs->IsLock = false;
	press("2");
	// Positions count from zero, so the tab named 2 reports 1.
	EXPECT_EQ(owner->chosenTabs, vector<int>{1});
	EXPECT_EQ(top->Find("tabs/1")->Get<Image>()->sprite, "tab-closed");
	EXPECT_EQ(top->Find("tabs/2")->Get<Image>()->sprite, "tab-open");
}
