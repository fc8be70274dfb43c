/*
 * Puts several achievements into the READY state, claims them through the window's button while
 * the server refuses the first request, and checks that the rest are still collected.
 */
#include "client/fish/collection/AchievementMain.h"

#include "client/fish/collection/Achievement.h"
#include "client/net/NetCenter.h"
#include "client/ui/windows/Popup.h"
#include "sandbox/NetworkFaults.h"
#include "sandbox/Sandbox.h"
#include "sandbox/account/Saved.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

// "Collect all" asks for one achievement after the other.
TEST(AchievementMainTest, ARefusedAchievementHoldsUpNoOthers)
{
	Stage stage;
	stage.SkipFrames();
	Obj<Sandbox> server = New<Sandbox>();
	NetCenter::UseLocalServer(server);
	server->Ask("bind_user", "");
	server->account.Write(Saved::CATCHES, 1000);
	App::Run(0.5f);
	stage.Enter("lobby");
	Achievement::SelectGroup(1);
	App::Run(0.5f);
	auto countReached = [] {
		int count = 0;
		for(const auto &row : Achievement::group().mainAchieveDetails)
			count += row->state == Achievement::State::READY;
		return count;
	};
	ASSERT_GT(countReached(), 1);

	Ref<AchievementMain> window = Popup::Root()->FindFirst<AchievementMain>();
	ASSERT_TRUE(window);
	NetworkFaults::SetFault("get_achievement_reward", NetworkFaults::Fault::REFUSED);
	window->OnBtnAll();
	// The fault lasts just long enough to meet the first request; the later ones are answered
	// normally, so at most the refused achievement is still READY at the end.
	App::Run(0.02f);
	NetworkFaults::ClearFaults();
	App::Run(10);
	EXPECT_LE(countReached(), 1);
	EXPECT_FALSE(window->node->Find("gathered"));
}
