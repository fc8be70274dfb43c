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
	bool isRegistered = false;
	Res::SyncManifest([&](bool success) { isRegistered = success; });
	ASSERT_TRUE(Until([&] { return isRegistered; }));

	for(const char *fault : {"error", "none"}) {
		web.SetFault(fault, "word");
		web.requestedPaths.clear();
		Ref<SlotsSlientSync> button = Global::PersistentNode()->Add<SlotsSlientSync>();
		button->OnBtnClick();
		EventCenter::Trigger("evt_other_player");
		EXPECT_TRUE(SlotsHallModel::isFishSyncing) << fault;
		ASSERT_TRUE(Until([&] { return !web.requestedPaths.empty(); })) << fault;
		if(fault == "error"s)
			DestroyNow(button);
		EXPECT_TRUE(Until([] { return !SlotsHallModel::isFishSyncing; })) << fault;
		if(button)
			DestroyNow(button);
	}
	EXPECT_FALSE(Res::CheckGroups({"game"}));
}
