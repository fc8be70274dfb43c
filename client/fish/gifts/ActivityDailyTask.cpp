#include "ActivityDailyTask.h"

#include "client/core/GameRules.h"
#include "client/core/ItemId.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/tables/Config.h"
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
	coins = msg.coins;
	items.clear();

	for(const DailyTaskItemData &task : msg.list) {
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

	ranges::stable_sort(items.Mutable(), [](const Item &a, const Item &b) { return pair(a.finish(), -a.id) < pair(b.finish(), -b.id); });
	SetBoxes(msg.gotReward);
}

void ActivityDailyTask::OnBoxOpened(const DailyTaskReward &msg)
{
	SetBoxes(msg.gotReward);
	gifts = BookRewards(msg.gifts);
}

int64_t ActivityDailyTask::AmountOf(int32_t item, int32_t count)
{
	// No sum occurs twice in the tables.
	auto grown = ranges::find(coins, count, &DailyTaskUpdate::GrownAmounts::from);
	return item == CurrencyId::COINS && grown != coins.end() ? grown->to : count;
}

List<int32_t> ActivityDailyTask::TaskIds()
{
	List<int32_t> ids;
	for(const Item &item : items)
		ids.Add(item.id);
	return ids;
}

void ActivityDailyTask::SetBoxes(const vector<int32_t> &claimed)
{
	rewardStatue = {};
	for(int32_t level = 1; level <= GameRules::LAST_TASK_BOX; ++level) {
		Obj<Config::DailyQuestReward> box = Config::GetDailyQuestReward(level);
		const bool isReached = box && activeValue >= box->active_value;
		const bool isClaimed = ranges::find(claimed, level) != claimed.end();
		if(!isReached)
			rewardStatue.Add(CLOSED);
		else
			rewardStatue.Add(isClaimed ? CLAIMED : READY);
	}
}

REFLECT(ActivityDailyTask, Shared) { STATICS(activeValue, rewardStatue, TaskIds); }
}
