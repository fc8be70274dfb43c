#include "ActivityView.h"
#include "Gifts.h"
#include "Middle.h"
#include "NetCenter.h"
#include "RedDots.h"
#include "Sandbox.h"
#include "ServerDay.h"
#include "Stage.h"
#include "Timetable.h"

using namespace std;
using namespace Rivu;

// What only has to be taken is taken, also what opens by what was taken. Games and choices stay, and are shown the way to.
TEST(CollectAll, LeavesOnlyGamesAndChoices)
{
	constexpr int EIGHTH = 8;
	Stage stage;
	stage.SetPainting(false);
	Obj<Sandbox> server = New<Sandbox>();
	NetCenter::Join(server);
	Timetable::SetDay(server->books, server->Now(), EIGHTH);
	server->books.notes.Set("caught", 100);
	server->books.notes.Set("card", {{"until", int64_t(server->Now()) / ServerDay::DAY + 9}, {"taken", 0}});
	for(auto [task, count] : {pair(ServerDay::FISH, 1000), {ServerDay::SHOTS, 10'000}, {ServerDay::MINUTES, 20}})
		ServerDay::Count(server->books, server->Now(), task, count);
	stage.Enter("lobby");
	App::Run(3);

	const RedDots &dots = server->At<RedDots>();
	const char *GIFTS[] = {"achievement_system_1", "checkin", "dailyTask", "dbs_charge", "grow_up_fund", "message", "month_card", "theme_task"};
	for(const char *gift : GIFTS)
		EXPECT_TRUE(dots.IsDue(gift)) << gift;
	Ref<ActivityView> window = Middle::Show<ActivityView>("ui_activity", "activity");
	App::Run(1);
	Ref<CollectGifts> all = window->node->First<CollectGifts>();
	ASSERT_TRUE(all->button->IsActive());
	all->OnBtnCollect();
	App::Run(8);
	for(const char *gift : GIFTS)
		EXPECT_FALSE(dots.IsDue(gift)) << gift;
	EXPECT_FALSE(dots.IsDue("theme_schedule")) << "opened by the cookies of the tasks";
	EXPECT_TRUE(dots.IsDue("captain"));
	EXPECT_FALSE(all->button->IsActive());
	EXPECT_TRUE(window->btnNext->IsActive());
	stage.Enter("none");
}
