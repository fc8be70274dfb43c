/*
 * Collects the distinct actions named in the item table and clicks them one by one in a freshly
 * opened bag, looking in the log for the complaint about an unknown action.
 */
#include "client/fish/collection/UserBag.h"

#include "client/View.h"
#include "client/net/NetCenter.h"
#include "client/tables/Items.h"
#include "client/ui/windows/Popup.h"
#include "sandbox/Sandbox.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

TEST(UserBagTest, KnowsAllActionsInTheTableOfItems)
{
	Stage stage;
	stage.SkipFrames();
	Obj<Sandbox> server = New<Sandbox>();
	NetCenter::UseLocalServer(server);
	server->Ask("bind_user", "");
	App::Run(0.5f);
	stage.Enter("lobby");

	set<Text> actions;
	for(int id : Config::items.rows.Keys()) {
		for(const Text &action : Config::GetItem(id)->actions)
			actions.insert(action);
	}
	EXPECT_GT(ssize(actions), 20);

	for(const Text &action : actions) {
		Ref<UserBag> bag = Popup::Show<UserBag>("slots_bag", "bag");
		App::Run(0.1f);
		ASSERT_TRUE(bag) << action;
		// Lines logged before the click are thrown away, so a complaint found below belongs to
		// this action.
		Log::TakeLines();
		bag->OnBtnClick(action);
		for(const Text &line : Log::TakeLines())
			EXPECT_EQ(line.find("has no action"), Text::npos) << line;
		// Some actions have closed it, and go on in another window.
		if(bag)
			bag->CloseWindow();
		App::Run(0.5f);
	}
}
