/*
 * Scores the tasks of the day and opens the boxes that their points earn. Points are worked out
 * anew from the day's counts and the quest table; of the boxes, only the levels already opened are
 * kept, in the notes of the day. The notice, the list and the claim all rest on these two, so they
 * agree about what is ready.
 */
#include "FishBook.h"
#include "Noted.h"
#include "Notices.h"
#include "Random.h"
#include "Today.h"

using namespace std;

namespace Rivu {
namespace {
	// Who may not give anything away yet has no task for it.
	vector<Today::Task> TasksOf(const Books &books)
	{
		vector<Today::Task> tasks{Today::FISH, Today::GOLDEN, Today::BOSSES, Today::LOCKS, Today::FREEZES, Today::WINS, Today::SHOTS, Today::MINUTES, Today::SPINS};
		if(Noted<int>(books, "trades"))
			tasks.push_back(Today::GIFTS);
		return tasks;
	}
	constexpr int GREAT_BOX = 5;
	constexpr const char *BOXES = "boxes";

	int Points(const Books &books, double now)
	{
		int points = 0;
		// A task gives its points all at once when its goal is reached; a part of it gives none.
		for(int task : TasksOf(books))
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

	struct Prize { int item, count; };
	// One of those that the game shows round its light, by their chances in ten thousand.
	int Draw()
	{
		// Each place takes its chance off the luck until that falls below zero. With chances of
		// 5000, 3000 and 2000, a luck of 6000 becomes 1000, then -2000, which is place 2. The
		// chances must add up to 10,000, or a high luck could run past the last place.
		int place = 1;
		for(int luck = Random::Range(0, 10'000); (luck -= FishBook::Cell("ct_dailyquest_lucky", "probability", place)) >= 0; )
			++place;
		return place;
	}
}

// Boxes that can be opened.
NOTICE("dailyTask")
{
	int ready = 0;
	// The first level without a needed value ends the loop, so the levels must run from 1 without
	// gaps.
	for(int level = 1; int needed = FishBook::Cell("ct_dailyquest_reward", "active_value", level); ++level)
		ready += Points(books, now) >= needed;
	return ready - int(Opened(books, now).size());
}

ANSWER("daily_quest_update")
{
	Json list = Json::Array();
	for(int task : TasksOf(books))
		list.Append({{"Id", to_string(task)}, {"v", Today::Done(books, Now(), task)}});
	Reply({{"totalValue", Points(books, Now())}, {"list", list}, {"gotReward", Opened(books, Now())}});
}

ANSWER("daily_quest_reward")
{
	int level = params.At("rewardLevel").As<int>();
	vector<int32_t> boxes = Opened(books, Now());
	int needed = FishBook::Cell("ct_dailyquest_reward", "active_value", level);
	// Refuses a level that the table lacks, one with too few points and one already opened. The
	// answer still lists the opened boxes.
	if(!needed || Points(books, Now()) < needed || ranges::find(boxes, level) != boxes.end())
		return Reply({{"code", 1}, {"gotReward", boxes}, {"rwx", Json::Object()}});
	boxes.push_back(level);
	Json notes = Today::Notes(books, Now()), rwx = Json::Object();
	notes.Set(BOXES, boxes);
	// The box is noted as opened before its prizes are added, and the other notes of the day are
	// kept.
	Today::Keep(books, notes);
	// Only the great box draws. Place 0 stands for the two fixed prizes of the other boxes.
	int place = level == GREAT_BOX ? Draw() : 0;
	std::vector<Prize> prizes;
	if(place)
		prizes = {{FishBook::Cell("ct_dailyquest_lucky", "item_id", place), FishBook::Cell("ct_dailyquest_lucky", "number", place)}};
	else
		for(const char *which : {"reward1", "reward2"})
			prizes.push_back({FishBook::Cell("ct_dailyquest_reward", which + "_type"s, level), FishBook::Cell("ct_dailyquest_reward", which + "_number"s, level)});
	for(const Prize &prize : prizes) {
		Text thing = FishBook::Thing(prize.item);
		books.Add(thing, prize.count);
		// The client knows items 101 and 102 as "chip" and "dmd"; others go by the name used in
		// the books.
		rwx.Set(prize.item == 101 ? "chip" : prize.item == 102 ? "dmd" : thing, prize.count);
	}
	Reply({{"userId", USER}, {"rewardLevel", level}, {"position_id", place}, {"gotReward", boxes}, {"rwx", rwx}});
}
}
