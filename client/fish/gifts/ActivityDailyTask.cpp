/*
 * Keeps the daily tasks as the server last sent them, joined with the game's tables: texts, goals
 * and icons come from the tables, progress and claimed boxes from the server. Apply replaces the
 * task list and the values, OnBoxOpened only the claimed boxes and the gifts. Box states are
 * worked out from these on each call.
 */
#include "ActivityDailyTask.h"

#include "client/assets/Asset.h"
#include "client/core/GameRules.h"
#include "client/core/ItemId.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/tables/Config.h"
#include "client/tables/ItemPicture.h"
#include "client/tables/Items.h"
#include "client/tables/Tasks.h"
#include "engine/core/Log.h"
#include "engine/core/Texts.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
void ActivityDailyTask::Apply(const DailyTaskUpdate &msg)
{
	activeValue = msg.totalValue;
	claimedBoxes = msg.gotReward;
	boxCoins = msg.boxCoins;
	drawCoins = msg.drawCoins;
	laser = msg.laser;
	items.clear();

	for(const DailyTaskItemData &task : msg.list) {
		// An id that is no number is looked up as 0. A task that the tables don't know is left out
		// of the list.
		Obj<Config::DailyQuest> quest = Config::GetDailyQuest(Texts::ParseInt32(task.Id).value_or(0));
		if(!quest) {
			Log::Warning("no daily task " + task.Id);
			continue;
		}

		items.push_back({
			.id = quest->quest_id,
			.icon = quest->quest_icon,
			.task = Config::Str(quest->quest_description),
			.currVal = task.v,
			.goalVal = float(quest->quest_goal),
			.reward = quest->quest_activevalue,
		});
	}

	// Orders by finish(), then by falling id: of 3 and 7 with equal finish(), 7 comes first.
	ranges::stable_sort(items.Mutable(), [](const Item &a, const Item &b) { return pair(a.finish(), -a.id) < pair(b.finish(), -b.id); });
}

void ActivityDailyTask::OnBoxOpened(const DailyTaskReward &msg)
{
	claimedBoxes = msg.gotReward;
	gifts = BookRewards(msg.gifts);
}

ActivityDailyTask::BoxState ActivityDailyTask::StateOfBox(int level)
{
	Obj<Config::DailyQuestReward> box = Config::GetDailyQuestReward(level);
	// Reaching the value is enough: with an active_value of 40, 39 gives CLOSED and 40 gives READY
	// until the box is claimed.
	if(!box || activeValue < box->active_value)
		return CLOSED;
	return ranges::count(claimedBoxes, level) ? CLAIMED : READY;
}

SharedList<ActivityDailyTask::BoxState> ActivityDailyTask::rewardStatue()
{
	SharedList<BoxState> states;
	// Levels count from 1, so the state of level 1 is at index 0.
	for(int level = 1; level <= GameRules::LAST_TASK_BOX; ++level)
		states.Add(StateOfBox(level));
	return states;
}

int64_t ActivityDailyTask::FirstAmountIn(const Config::DailyQuestReward &box) { return boxCoins.Get(box.reward_lvl, box.reward1_number); }

Text ActivityDailyTask::PictureOf(const Config::DailyQuestLucky &prize)
{
	// While laser is 0, the laser prize keeps the icon from the table.
	return prize.item_id == ItemId::LASER1 && laser() ? ItemPicture::Of(laser()) : Asset::LoadSprite("atlas_icon", prize.icon);
}

int64_t ActivityDailyTask::AmountOf(const Config::DailyQuestLucky &prize) { return drawCoins.Get(prize.position_id, prize.number); }

SharedList<int> ActivityDailyTask::TaskIds()
{
	SharedList<int> ids;
	for(const Item &item : items)
		ids.Add(item.id);
	return ids;
}

REFLECT(ActivityDailyTask, Shared)
{
	STATICS(activeValue, TaskIds);
	STATIC_VALUES(rewardStatue);
}
}
