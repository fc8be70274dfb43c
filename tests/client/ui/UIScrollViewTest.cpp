/*
 * Checks a scrolling list that copies a template row, lays the rows out below each other and hides
 * those outside its area. Make builds an area 300 high with rows of 100, Fill replaces the rows
 * and runs a frame for the layout, and Shown lists the active ones by index. The template itself
 * serves as the first row, so ten copies make ten children.
 */
#include "client/ui/widgets/UIScrollView.h"

#include "tests/stage/StageFixture.h"

using namespace std;
using namespace Rivu;

struct UIScrollViewTest : StageFixture {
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
		list->Clear(false);
		for(int i = 0; i < count; ++i)
			list->Copy(i);
		App::RunFrame(0.01f);
	}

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

TEST_F(UIScrollViewTest, RowsFollowEachOtherAndThoseOutOfSightAreHidden)
{
	Make();
	Fill(10);
	EXPECT_EQ(list->node->WholeSize(), (Vec2{200, 1000}));
	EXPECT_EQ(list->GetItem(0), nullptr);
	EXPECT_EQ(list->GetItem(4)->localPos.y, -400);
	// The template row is never hidden.
	EXPECT_EQ(Shown(), "0 1 2 ");

	// The area now covers 250 to 550, which touches rows 2 to 5. Row 0 is the template.
	list->node->localPos.y = 250;
	App::RunFrame(0.01f);
	EXPECT_EQ(Shown(), "0 2 3 4 5 ");
}

TEST_F(UIScrollViewTest, AListFilledAnewInOneFrameHasItsNewLengthAndIsInSight)
{
	Make();
	Fill(10);
	list->node->localPos.y = 700;
	App::RunFrame(0.01f);

	Fill(4);
	EXPECT_EQ(list->node->ChildCount(), 4);
	EXPECT_EQ(list->itemCount(), 4);
	EXPECT_EQ(list->node->WholeSize().y, 400);
	// Four rows are 400 high in an area of 300, so the position is pulled back from 700 to 100.
	EXPECT_FLOAT_EQ(list->node->localPos.y, 100);

	Fill(1);
	EXPECT_EQ(list->node->WholeSize().y, 100);
	EXPECT_FLOAT_EQ(list->node->localPos.y, 0);

	list->Clear(true);
	EXPECT_EQ(list->Copy(0), nullptr);
}

TEST_F(UIScrollViewTest, AThousandRowsCostWhatIsToBeSeen)
{
	Make();
	Fill(1000);
	size_t few = painter.Indices().size();
	list->node->localPos.y = 50000;
	App::RunFrame(0.01f);
	EXPECT_LE(Shown().size(), 20u);
	// The 12 extra indices leave room for two more quads of six indices.
	EXPECT_LE(painter.Indices().size(), few + 12);
}

TEST_F(UIScrollViewTest, RowsSlideInOneAfterTheOther)
{
	Make();
	Fill(3);
	list->AnimListX(400, 1);
	EXPECT_EQ(list->node->Child(1)->localPos.x, 400);
	EXPECT_EQ(list->node->Child(2)->localPos.x, 0);

	App::Run(0.25f);
	// Row 0 has arrived while row 1 is still under way.
	EXPECT_NEAR(list->node->Child(0)->localPos.x, 0, 0.01f);
	EXPECT_GT(list->node->Child(1)->localPos.x, 1);
	App::Run(0.1f);
	EXPECT_NEAR(list->node->Child(1)->localPos.x, 0, 0.01f);
}
