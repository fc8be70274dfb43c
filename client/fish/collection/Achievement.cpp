/*
 * Holds the group of achievements on display and asks the server for others. The requests return
 * nothing here: the answer arrives later through Apply, which replaces the whole group, selected
 * part included. Lookups and row lists read that shared state, so their results reflect the last
 * answer applied.
 */
#include "Achievement.h"

#include "CollectionSender.h"
#include "client/models/GameNotify.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
void Achievement::MarkClaimed(int64_t achievementId)
{
	// Rows are shared objects, so lists that hold the same row see the new state before the server
	// sends the group again.
	for(const auto &row : group.mainAchieveDetails) {
		if(row->achievement_id == achievementId)
			row->state = State::CLAIMED;
	}
}

const Achievement::AchieveMain *Achievement::GetAchieveMainData(int mainId)
{
	int index = GetAchieveMainDataIndex(mainId);
	// The pointer leads into the current group and must not be kept beyond the next answer.
	return index < 0 ? nullptr : &group.achieveMains[index];
}

int Achievement::GetAchieveMainDataIndex(int mainId)
{
	constexpr int UNKNOWN_GROUP = -2;
	auto found = ranges::find(group.achieveMains, mainId, &AchieveMain::main_id);
	return found == group.achieveMains.end() ? UNKNOWN_GROUP : int(found - group.achieveMains.begin());
}

void Achievement::Open()
{
	// Servers may open a third group. "Collect all" takes the achievements of the two that are always there.
	constexpr int GROUP_COUNT = 3;
	// If only group 2 has a notice, `due` stops at 2. With no notice it reaches 4, and group 1 is
	// requested.
	int due = 1;
	while(due <= GROUP_COUNT && !GameNotify::has("achievement_system_" + to_string(due)))
		++due;
	RequestGroup(due <= GROUP_COUNT ? due : 1);
}

void Achievement::Refresh()
{
	listType = REFRESH;
	// The selected part goes along, unlike in RequestGroup.
	NetSender::SendGetAchievementInfo(group.main_id, WHOLE_GROUP, group.sub_id);
}

void Achievement::RequestGroup(int mainId) { NetSender::SendGetAchievementInfo(mainId, WHOLE_GROUP, WHOLE_GROUP); }

void Achievement::SelectGroup(int mainId)
{
	listType = REBUILD;
	RequestGroup(mainId);
}

AchievementInfo::Rows Achievement::RowsOf(int subId)
{
	return subId == WHOLE_GROUP ? group.mainAchieveDetails : achieveDetailsDict().Get(subId);
}

REFLECT(Achievement, Shared)
{
	STATICS(isShowAchievement, listType, GetAchieveMainDataIndex, RowCount);
	STATICS_OF(group, main_id, sub_id);
	// The server's active achievement. Only scripts read it.
	STATIC_AS(achievement_id, group, active_achievement_id);
}
}
