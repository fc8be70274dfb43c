/*
 * Checks that sorted views stand by their order and not by the time of loading, and that a view
 * which is already there is not loaded twice.
 */
#include "client/ui/windows/UIPopup.h"
#include "WindowFixture.h"

using namespace std;
using namespace Rivu;

using UIPopupTest = WindowFixture;

TEST_F(UIPopupTest, SortedViewsStandByOrderEachNearerThanTheLast)
{
	Text names;
	for(Text name : {"five", "one", "five_too"})
		EXPECT_TRUE(UIPopup::Load("sorted", name, true));
	EXPECT_FALSE(UIPopup::Load("sorted", "one", true));
	for(int i = 0; i < UIPopup::Count(); ++i)
		names += UIPopup::inst()->node->Child(i)->name + Text(" ") + Variant(UIPopup::inst()->node->Child(i)->localPos.z).ToText() + " ";
	EXPECT_EQ(names, "one 0 five -1 five_too -3 ");
}
