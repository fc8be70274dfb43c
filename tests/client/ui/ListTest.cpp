/*
 * Checks scrolling lists, tab groups and toggle groups. The list tests call Make for a view 300
 * high with one template row of 100, fill it by copying that row, then move the content and run a
 * frame before they look at which rows are active. The tab and toggle tests use the same fixture
 * only to show their own layouts.
 */
#include "tests/stage/StageFixture.h"

#include "client/spare/Tags.h"
#include "client/ui/ToggleGroups.h"
#include "client/ui/UIScrollView.h"
#include "engine/ui/Toggle.h"

using namespace std;
using namespace Rivu;

struct ScrollLists : StageFixture {
	// Builds the area, its content and the template row as nested YAML. It has to run before Fill
	// and Shown, which use the list that it stores.
	Ref<UIScrollView> Make(const Text &side = "horizontal: false")
	{
		const Text row = "/row: { size: [0, 100], pin: top wide, pivot: top, Image: white }";
		const Text content = "/content: { UIScrollView: { " + side + ", scrollRect: .. }, pin: top wide, pivot: top, " + row + " }";
		const Text yaml = "  /area: { UIScrollRect: { scrollView: content, content: content }, size: [200, 300], " + content + " }\n";
		Ref<Node> area = Show(yaml)->Find("area");
		list = area->Find("content")->Get<UIScrollView>();
		return list;
	}

	void Fill(int count)
	{
		// Clear(false) keeps the template, without which there would be nothing to copy. The frame
		// at the end lets the list lay out its rows.
		list->Clear(false);
		for(int i = 0; i < count; ++i)
			list->Copy(i);
		App::RunFrame(0.01f);
	}

	// Names the active rows by their place among the children, so "0 2 3 " means that the second
	// row is hidden.
	Text Shown() const
	{
		Text shown;
		for(int i = 0; i < list->node->ChildCount(); ++i) {
			if(list->node->Child(i)->IsActive())
				shown += to_string(i) + " ";
		}
		return shown;
	}

	Ref<UIScrollView> list;
};

TEST_F(ScrollLists, RowsFollowEachOtherAndThoseOutOfSightAreHidden)
{
	Make();
	Fill(10);
	EXPECT_EQ(list->node->Size(), (Vec2{200, 1000}));
	EXPECT_EQ(list->GetItem(0), nullptr);
	EXPECT_EQ(list->GetItem(4)->localPos.y, -400);
	// The template row is never hidden.
	EXPECT_EQ(Shown(), "0 1 2 ");

	list->node->localPos.y = 250;
	App::RunFrame(0.01f);
	// The view now covers 250 to 550, which touches row 2 (200 to 300) up to row 5 (500 to 600).
	// Row 0 is listed as the template.
	EXPECT_EQ(Shown(), "0 2 3 4 5 ");
}

TEST_F(ScrollLists, AListFilledAnewInOneFrameHasItsNewLengthAndIsInSight)
{
	Make();
	Fill(10);
	// The furthest scroll of ten rows: 1000 - 300 = 700. With four rows only 400 - 300 = 100 is
	// left, and a single row is shorter than the view, so the content returns to 0.
	list->node->localPos.y = 700;
	App::RunFrame(0.01f);

	Fill(4);
	EXPECT_EQ(list->node->ChildCount(), 4);
	EXPECT_EQ(list->itemCount(), 4);
	EXPECT_EQ(list->node->Size().y, 400);
	EXPECT_FLOAT_EQ(list->node->localPos.y, 100);

	Fill(1);
	EXPECT_EQ(list->node->Size().y, 100);
	EXPECT_FLOAT_EQ(list->node->localPos.y, 0);

	list->Clear(true);
	// Clear(true) takes the template too, so a further copy gives null.
	EXPECT_EQ(list->Copy(0), nullptr);
}

TEST_F(ScrollLists, AThousandRowsCostWhatIsToBeSeen)
{
	Make();
	Fill(1000);
	size_t few = painter.Indices().size();
	list->node->localPos.y = 50000;
	App::RunFrame(0.01f);
	// Counts characters, not rows: "0 " for the template and four for each row such as "500 ", so
	// at most four rows fit into 20.
	EXPECT_LE(Shown().size(), 20u);
	// Leaves room for 12 more indices, which is two rectangles of two triangles each.
	EXPECT_LE(painter.Indices().size(), few + 12);
}

TEST_F(ScrollLists, RowsSlideInOneAfterTheOther)
{
	Make();
	Fill(3);
	list->AnimListX(400, 1);
	// Right after the call the second row waits 400 to the side, while the third has not been
	// moved yet.
	EXPECT_EQ(list->node->Child(1)->localPos.x, 400);
	EXPECT_EQ(list->node->Child(2)->localPos.x, 0);

	App::Run(0.25f);
	EXPECT_NEAR(list->node->Child(0)->localPos.x, 0, 0.01f);
	EXPECT_GT(list->node->Child(1)->localPos.x, 1);
	App::Run(0.1f);
	EXPECT_NEAR(list->node->Child(1)->localPos.x, 0, 0.01f);
}

namespace {
struct Owner : Shared {
	void OnTab(int index) { chosenTabs.push_back(index); }
	vector<int> chosenTabs;
};
}

TEST_F(ScrollLists, TabsSwapTheirPicturesUnlessTheyAreLocked)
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
	// Neither press is reported: the first tab was already open, and the second was pressed under
	// the lock.
	EXPECT_TRUE(owner->chosenTabs.empty());

	tabs->IsLock = false;
	press("2");
	// Tabs are counted from zero, so tab "2" reports 1.
	EXPECT_EQ(owner->chosenTabs, vector<int>{1});
	EXPECT_EQ(top->Find("tabs/1")->Get<Image>()->sprite, "tab-closed");
	EXPECT_EQ(top->Find("tabs/2")->Get<Image>()->sprite, "tab-open");
}

TEST_F(ScrollLists, TogglesAreStyledByTheirGroup)
{
	Ref<Node> top = Show(R"(  /tabs: { ToggleGroup, UIToggleGroup: { normal: white, select: FF0000, selectFontSize: 30 },
    /1..2: { Toggle, /Background: { /Text: { Label: { fontSize: 20 } } } } }
)");
	Ref<Node> tabs = top->Find("tabs");
	tabs->Get<UIToggleGroup>()->Refresh();
	auto text = [&](const char *tab) { return tabs->Find(tab)->Find("Background/Text")->Get<Label>(); };
	EXPECT_EQ(text("2")->fontSize, 30);
	EXPECT_EQ(text("1")->color, Color());
	// Switching on the first toggle also takes the selected style from the second, since both
	// belong to one ToggleGroup.
	tabs->Find("1")->Get<Toggle>()->SetOn(true);
	EXPECT_EQ(text("1")->color, (Color{1, 0, 0, 1}));
	EXPECT_EQ(text("2")->color, Color());
}
