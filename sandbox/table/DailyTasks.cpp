#include "FishBook.h"
#include "Notices.h"
#include "Today.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr Today::Task TASKS[] = {Today::FISH, Today::BOSSES, Today::WINS, Today::SHOTS, Today::SPINS};
	constexpr const char *BOXES = "boxes";

	int Points(const Books &books, double now)
	{
		int points = 0;
		for(int task : TASKS)
			if(Today::Done(books, now, task) >= FishBook::Cell("ct_daily_quest", "zw_quest_goal", task))
				points += FishBook::Cell("ct_daily_quest", "quest_activevalue", task);
		return points;
	}
	vector<int32_t> Opened(const Books &books, double now)
	{
		vector<int32_t> boxes;
		ReadMember(Today::Notes(books, now), false, BOXES, boxes);
		return boxes;
	}
}

// Boxes that can be opened.
NOTICE("dailyTask")
{
	int ready = 0;
	for(int level = 1; int needed = FishBook::Cell("ct_dailyquest_reward", "active_value", level); ++level)
		ready += Points(books, now) >= needed;
	return ready - int(Opened(books, now).size());
}

ANSWER("daily_quest_update")
{
	Json list = Json::Array();
	for(int task : TASKS)
		list.Append({{"Id", to_string(task)}, {"v", Today::Done(books, Now(), task)}});
	Reply({{"totalValue", Points(books, Now())}, {"list", list}, {"gotReward", Opened(books, Now())}});
}

ANSWER("daily_quest_reward")
{
	int level = params.At("rewardLevel").As<int>();
	vector<int32_t> boxes = Opened(books, Now());
	int needed = FishBook::Cell("ct_dailyquest_reward", "active_value", level);
	if(!needed || Points(books, Now()) < needed || ranges::find(boxes, level) != boxes.end())
		return Reply({{"code", 1}, {"gotReward", boxes}, {"rwx", Json::Object()}});
	boxes.push_back(level);
	Json notes = Today::Notes(books, Now()), rwx = Json::Object();
	notes.Set(BOXES, boxes);
	Today::Keep(books, notes);
	for(const char *which : {"reward1", "reward2"}) {
		int item = FishBook::Cell("ct_dailyquest_reward", which + "_type"s, level), count = FishBook::Cell("ct_dailyquest_reward", which + "_number"s, level);
		Text thing = FishBook::Thing(item);
		books.Add(thing, count);
		rwx.Set(item == 101 ? "chip" : item == 102 ? "dmd" : thing, count);
	}
	Reply({{"userId", USER}, {"rewardLevel", level}, {"position_id", 1}, {"gotReward", boxes}, {"rwx", rwx}});
}
}
