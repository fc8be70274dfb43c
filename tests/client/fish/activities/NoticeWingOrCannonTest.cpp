/*
 * Plays the preview of a cannon that fires in quick succession, and checks that bullets which have
 * reached their end do not pile up under it.
 */
#include "client/fish/activities/NoticeWingOrCannon.h"

#include "client/View.h"
#include "client/ui/windows/Popup.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

TEST(NoticeWingOrCannonTest, EachOfSeveralQuickShotsEndsWithItsNet)
{
	Stage stage;
	stage.SkipFrames();
	stage.Enter("lobby");
	Ref<Node> page = NewNode("page", Popup::Root());
	// The page stays inactive until every field is set, so that the show does not begin with half
	// of its settings.
	page->SetActive(false);
	Ref<NoticeWingOrCannon> show = page->Add<NoticeWingOrCannon>();
	show->wingParent = NewNode("wings", page);
	show->cannonParent = NewNode("cannons", page);
	show->wingID = "3903";
	show->cannonAB_name = "cannon_1";
	show->bulletNormalName = "bullet_gold_ui";
	show->bulletFuryName = "bullet_fury_ui";
	// With 0.04 seconds between shots, several bullets are in the air at once, and each has to be
	// cleared away by itself.
	show->fireDelay1 = show->fireDelay2 = 0.04f;
	page->SetActive(true);
	App::Run(5);

	ASSERT_EQ(show->cannonParent->ChildCount(), 1);
	int bullets = 0;
	for(Ref<Node> part : show->cannonParent->Child(0)->Children())
		bullets += part->name.starts_with("bullet");
	EXPECT_GT(bullets, 0);
	// Five seconds of firing would leave far more than three bullets if those that have landed
	// stayed.
	EXPECT_LE(bullets, 3) << "in flight";
	Destroy(page);
}
