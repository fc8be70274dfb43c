/*
 * Checks that the download begun by the button marks the fish tables as syncing, and that the mark
 * goes away both when the download ends and when the button is destroyed first.
 */
#include "client/slots/hall/SlotsSlientSync.h"

#include "tests/stage/ContentHost.h"

using namespace std;
using namespace Rivu;
using NS_SLOTS::SlotsHallModel;
using NS_SLOTS::SlotsSlientSync;

struct SlotsSlientSyncTest : testing::Test, ContentHost {};

TEST_F(SlotsSlientSyncTest, TheWayToTheFishTablesOpensWithTheEndOfTheDownloadOrOfItsButton)
{
	Serve("game", {{"word", "sea"}});
	ASSERT_TRUE(SyncManifest());

	for(bool fails : {true, false}) {
		if(fails)
			web.SetFault("error", "word");
		else
			web.ClearFaults();
		web.requestedPaths.clear();
		Ref<SlotsSlientSync> button = Global::PersistentNode()->Add<SlotsSlientSync>();
		button->OnBtnClick();
		EventCenter::Trigger("evt_other_player");
		EXPECT_TRUE(SlotsHallModel::isFishSyncing()) << fails;
		ASSERT_TRUE(Until([&] { return !web.requestedPaths.empty(); })) << fails;
		if(fails)
			DestroyNow(button);
		EXPECT_TRUE(Until([] { return !SlotsHallModel::isFishSyncing(); })) << fails;
		// In the first round the button is already gone and its Ref tests false, so this destroys
		// only the second one.
		if(button)
			DestroyNow(button);
	}
	EXPECT_FALSE(Res::CheckGroups({"game"}));
}
