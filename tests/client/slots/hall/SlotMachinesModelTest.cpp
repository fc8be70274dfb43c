/*
 * Checks how the hall's list of machines follows the server's messages, and how the content of one
 * machine is downloaded. DeliverMachines sends a list through NetCenter as a server would;
 * ContentHost serves the content, and the end of a download comes back as a slots_sync_result
 * event, which OnResult keeps as JSON text in results. The model is shared by all tests, so the
 * fixture forgets its downloads at the start and clears it at the end.
 */
#include "client/slots/hall/SlotMachinesModel.h"
#include "tests/stage/ContentHost.h"

#include "client/core/EventCenter.h"
#include "client/net/NetCenter.h"

using namespace std;
using namespace Rivu;
using NS_SLOTS::SlotMachinesModel;
using NS_SLOTS::SlotSyncInfo;

namespace {
Json Machine(const char *id, const char *folder, int state)
{
	return {{"slot_id", id}, {"slot_folder_name", folder}, {"slot_state", state}};
}

void DeliverMachines(const Json &info)
{
	NetCenter::Deliver({{"cmd", "hall"}, {"result", {{"action", "get_slot_game_list"}, {"info", info}}}});
}

// A host that serves one machine.
struct SlotMachinesModelTest : testing::Test, Shared, ContentHost {
	SlotMachinesModelTest()
	{
		Serve("RezivivEdod", {{"rezivivedod_prefab", Text(20'000, 'x')}});
		EXPECT_TRUE(SyncManifest());
		SlotMachinesModel::Inst().ForgetDownloads();
		EventCenter::Listen("slots_sync_result", {this, &SlotMachinesModelTest::OnResult});
	}

	~SlotMachinesModelTest() override
	{
		// The listener is bound to this fixture and must go before the fixture does; the same pair
		// of object and method finds it again.
		EventCenter::Ignore("slots_sync_result", {this, &SlotMachinesModelTest::OnResult});
		SlotMachinesModel::Inst().Clear();
	}

	void OnResult(Args args) { results.push_back(Json::FromValue(args).Dump()); }

	void WaitForResults(size_t count)
	{
		ASSERT_TRUE(Until([&] { return results.size() >= count; }));
	}

	vector<Text> results;
};
}

TEST_F(SlotMachinesModelTest, LeavesOutWhatThisVersionDoesNotKnowAndRemembersDownloads)
{
	// Nothing is dropped from the list, while Dazurizur with state 1 stays in it but has no
	// download yet: three machines come in and two remain.
	DeliverMachines({Machine("9", "Nothing", 0), Machine("308", "RezivivEdod", 0), Machine("316", "Dazurizur", 1)});
	SlotMachinesModel &model = SlotMachinesModel::Inst();
	ASSERT_EQ(model.slot_machines().size(), 2u);
	EXPECT_EQ(model.slot_machines()[0].slot_folder_name, "RezivivEdod");
	Obj<SlotSyncInfo> download = model.SyncInfo("RezivivEdod");
	ASSERT_TRUE(download);
	EXPECT_TRUE(download->needSync());
	EXPECT_FALSE(model.SyncInfo("Dazurizur")) << "it is still to come";

	// A new list must hand out the same SlotSyncInfo for a machine, or a running download would
	// lose its state.
	DeliverMachines(Json::Array({Machine("308", "RezivivEdod", 0)}));
	EXPECT_EQ(model.SyncInfo("RezivivEdod"), download);
	// A text instead of a list, a missing info and a missing result all leave the one machine in
	// place; only a real empty array empties the list.
	DeliverMachines("damaged");
	NetCenter::Deliver({{"cmd", "hall"}, {"result", {{"action", "get_slot_game_list"}}}});
	NetCenter::Deliver({{"cmd", "hall_get_slot_game_list"}});
	EXPECT_EQ(model.slot_machines().size(), 1u);
	DeliverMachines(Json::Array());
	EXPECT_TRUE(model.slot_machines().empty());
}

// The machine opens by itself only if the player has waited for its download.
TEST_F(SlotMachinesModelTest, ABrokenDownloadGoesOnAndALeftOneOpensNothing)
{
	Obj<SlotSyncInfo> download = New<SlotSyncInfo>("RezivivEdod");
	web.SetFault("cut", "rezivivedod_prefab");
	download->SyncSlotGroups();
	WaitForResults(1);
	// The values are the folder, whether the download succeeded and whether the machine may open.
	// The last is false here although the player still waits, because nothing complete has
	// arrived.
	EXPECT_EQ(results[0], R"(["RezivivEdod",false,false])");
	EXPECT_EQ(download->sync_state(), SlotSyncInfo::FAILED);
	EXPECT_TRUE(download->needSync());

	web.ClearFaults();
	download->SyncSlotGroups();
	// Leaving does not stop the download: it still ends as DONE, and only the last value of its
	// result turns false.
	download->StopWaiting();
	WaitForResults(2);
	EXPECT_EQ(results[1], R"(["RezivivEdod",true,false])");
	EXPECT_EQ(download->sync_state(), SlotSyncInfo::DONE);
	EXPECT_FALSE(download->needSync());
}

TEST_F(SlotMachinesModelTest, ASecondTapJoinsTheRunningDownload)
{
	Obj<SlotSyncInfo> download = New<SlotSyncInfo>("RezivivEdod");
	download->SyncSlotGroups();
	download->StopWaiting();
	// This call starts no second download but makes the player wait again, so the single result
	// ends in true.
	download->SyncSlotGroups();
	WaitForResults(1);
	EXPECT_EQ(results[0], R"(["RezivivEdod",true,true])");
	EXPECT_EQ(results.size(), 1u);
}
