/*
 * Drives the window of running activities through faked server messages and checks which page it
 * shows. Every test starts in the lobby with a race, a daily task and a pinball running, and the
 * window already open. SendActivities delivers a list under a given action and runs a few frames,
 * after which Page names the node that the window holds. The tests cover the life of a page, the
 * clock it counts by, the choice of the first page, requested pages, and the scrolling of the
 * tabs.
 */
#include "client/fish/activities/ActivityView.h"

#include "client/View.h"
#include "client/core/ServerClock.h"
#include "client/names/Activities.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/ui/windows/Middle.h"
#include "engine/core/Clock.h"
#include "sandbox/Sandbox.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

struct ActivityViewTest : testing::Test {
	void SetUp() override
	{
		stage.SkipFrames();
		stage.Enter("lobby");
		// The race comes first in the list, so the window opens on its page.
		SendActivities("update", {Race(1), "dailyTask", "pinball"});
		window = Middle::Show<ActivityView>("ui_activity", "activity");
		App::Run(0.5f);
	}

	// An activity that is missing from the table of activities.
	static Json Race(int lap, int64_t lasts = 3600)
	{
		// The end is given in seconds of the server's clock, an hour ahead unless a test asks for
		// less.
		return {{"Id", "race"}, {"isOpen", 1},
			{"info",
				{{"name", "Race"}, {"bundle", "ui_regatta"}, {"prefab", "page"}, {"lap", lap},
					{"endTime", ServerClock::NowSeconds() + lasts}}}};
	}

	static void SendActivities(const char *action, const vector<Json> &list)
	{
		Json info = Json::Array();
		// A bare id becomes an open activity with empty info, while an object such as Race goes
		// out unchanged.
		for(const Json &item : list)
			info.Append(item.IsObject() ? item : Json{{"Id", item}, {"isOpen", 1}, {"info", Json::Object()}});
		NetCenter::Deliver({{"cmd", "activity_fish"}, {"result", {{"action", action}, {"gameId", FISH_GAME}, {"info", info}}}});
		App::Run(0.1f);
	}

	Text Page() const { return window->contentRoot->ChildCount() ? window->contentRoot->Child(0)->name : ""; }

	Stage stage;
	Ref<ActivityView> window;
};

TEST_F(ActivityViewTest, APageStaysWhileItsActivityRunsAndHearsWhatIsNew)
{
	ASSERT_EQ(Page(), "page");
	Ref<Node> page = window->contentRoot->Child(0);

	SendActivities("get_theme_info", {"theme_task"});
	// The race moves to second place, gets lap 2 and has two seconds left. The open page must
	// survive all three changes.
	SendActivities("update", {"dailyTask", Race(2, 2)});
	EXPECT_TRUE(page);
	EXPECT_EQ(Activity::GetInfo("race")->data.At("lap").As<int>(), 2);
	EXPECT_TRUE(Activity::IsOn("theme_task"));

	// Three seconds ahead is past the race's end of two seconds. The run that follows gives the
	// window time to notice it.
	Clock::Freeze(Clock::UnixMillis() + 3000);
	App::Run(1.5f);
	Clock::Unfreeze();
	EXPECT_FALSE(page);
	EXPECT_EQ(Page(), "daily_task");

	SendActivities("update", {});
	EXPECT_EQ(Page(), "");
	EXPECT_TRUE(window->missing->node->IsActive());
}

TEST_F(ActivityViewTest, APageCountsByTheServersClock)
{
	// The client's clock goes three days ahead while the server's stays at the present. With 7200
	// seconds left the board must show two hours, whatever the client's clock says.
	Clock::Freeze(Clock::UnixMillis() + 3 * DateTime::DAY_SECONDS * 1000);
	ServerClock::SetServerTime(double(Clock::UnixSeconds() - 3 * DateTime::DAY_SECONDS));
	NetCenter::Deliver({{"cmd", "activity_fish"}, {"result", {{"action", "regatta"}, {"left", 7200}, {"tasks", Json::Array()}}}});
	EXPECT_EQ(window->contentRoot->Child(0)->Find("anchor/board/left/time")->Get<Label>()->text, "02:00:00");
	Clock::Unfreeze();
	// The server's clock is shared state, so it is set right again for the tests that follow.
	ServerClock::SetServerTime(double(Clock::UnixSeconds()));
}

TEST_F(ActivityViewTest, OpensWhereSomethingWaitsAndKeepsTheOrderOfItsTabs)
{
	auto notify = [](const char *name, int count) {
		NetCenter::Deliver({{"cmd", "module_tip"},
			{"result", {{"action", "update"}, {"modules", Json::Array({Json{{"name", name}, {"type", 0}, {"count", count}}})}}}});
	};

	window->CloseWindow();
	App::Run(1);
	notify("pinball", 1);
	window = Middle::Show<ActivityView>("ui_activity", "activity");
	App::Run(0.5f);
	EXPECT_EQ(Page(), "pinball_page");
	// Pinball opens although it is third in the list, and the race keeps the first tab.
	EXPECT_EQ(Activity::infos().At(0)->id, "race");

	// With no tip left, a new list that begins with the race must not move the player away.
	notify("pinball", 0);
	SendActivities("update", {Race(1), "dailyTask", "pinball"});
	EXPECT_EQ(Page(), "pinball_page") << "it stays open";
}

TEST_F(ActivityViewTest, WhoWantedAPageThatDoesNotRunIsNotLedThereLater)
{
	Activity::RequestPage(ActivityName::GROWTH_FUND);
	// The requested fund is not in this list, so the request has to lapse here. Otherwise the next
	// list, which has it, would open its page.
	SendActivities("update", {"dailyTask", "pinball"});
	SendActivities("update", {"dailyTask", "grow_up_fund"});
	EXPECT_EQ(Page(), "daily_task");

	EventCenter::Trigger("evt_activity_jump", {"grow_up_fund"});
	// A jump opens the page but leaves the fund at index 1, where the last list put it.
	EXPECT_EQ(Activity::IndexOf(Activity::infos(), ActivityName::GROWTH_FUND), 1);
	App::Run(0.1f);
	EXPECT_EQ(Page(), "growth_big_gift");
}

TEST_F(ActivityViewTest, WhoHasScrolledToTheEndSeesTabsWhenOthersHaveGone)
{
	vector<Json> many;
	for(const char *id : {"dailyTask", "free_coin_lottery", "pinball", "grow_up_fund", "charge", "monopoly", "push_gift", "share",
			"slots_sdg", "theme_task"})
		many.push_back(id);

	SendActivities("update", many);
	// The vertical position runs from 1 at the top to 0 at the end.
	window->scrollView->SetPosition({0, 0});

	many.resize(8);
	SendActivities("update", many);
	EXPECT_NEAR(window->scrollView->Position().y, 0, 0.01f);

	// Two tabs are left of ten. A position kept at the end would show an empty strip, so the view
	// has to return to the top.
	many.resize(2);
	SendActivities("update", many);
	EXPECT_EQ(window->scrollView->Position().y, 1);
	EXPECT_LE(window->scrollView->VisiblePart().top, 0.5f);
}
