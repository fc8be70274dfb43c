#include "Achievement.h"

#include "CollectionSender.h"
#include "client/core/EventCenter.h"
#include "client/core/GameId.h"
#include "client/messages/GameDataMessage.h"
#include "client/models/GameNotify.h"
#include "client/net/NetCenter.h"
#include "client/rewards/Gifts.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
namespace {
	// Groups whose reached achievements are collected as soon as the server's answer lists them.
	PerPlayer<set<int32_t>> groupsToClaim;

	void ClaimGroup(int32_t mainId)
	{
		groupsToClaim.insert(mainId);
		Achievement::RequestGroup(mainId);
	}
}

void Achievement::MarkCollected(int64_t achievementId)
{
	for(const auto &row : group.mainAchieveDetails) {
		if(row->achievement_id == achievementId)
			row->state = State::COLLECTED;
	}
}

const Achievement::AchieveMain *Achievement::GetAchieveMainData(int32_t mainId)
{
	int index = GetAchieveMainDataIndex(mainId);
	return index < 0 ? nullptr : &group.achieveMains[index];
}

int Achievement::GetAchieveMainDataIndex(int32_t mainId)
{
	constexpr int UNKNOWN_GROUP = -2;
	auto found = ranges::find(group.achieveMains, mainId, &AchieveMain::main_id);
	return found == group.achieveMains.end() ? UNKNOWN_GROUP : int(found - group.achieveMains.begin());
}

void Achievement::Open()
{
	// Servers may open a third group. "Collect all" takes the achievements of the two that are always there.
	constexpr int GROUP_COUNT = 3;
	int due = 1;
	while(due <= GROUP_COUNT && !GameNotify::has("achievement_system_" + to_string(due)))
		++due;
	RequestGroup(due <= GROUP_COUNT ? due : 1);
}

void Achievement::Refresh()
{
	listType = REFRESH;
	NetSender::SendGetAchievementInfo(group.main_id, WHOLE_GROUP, group.sub_id);
}

void Achievement::RequestGroup(int32_t mainId) { NetSender::SendGetAchievementInfo(mainId, WHOLE_GROUP, WHOLE_GROUP); }

void Achievement::SelectGroup(int32_t mainId)
{
	listType = REBUILD;
	RequestGroup(mainId);
}

AchievementInfo::Rows Achievement::RowsOf(int32_t subId)
{
	return subId == WHOLE_GROUP ? group.mainAchieveDetails : achieveDetailsDict().Get(subId);
}

HANDLE("game_data", const MsgGameData &msg)
{
	if(msg.gameId == FISH_GAME && msg.gdata.achievement_open)
		Achievement::SetAvailable(*msg.gdata.achievement_open);
}

GIFT("achievement_system_1") { ClaimGroup(1); }

GIFT("achievement_system_2") { ClaimGroup(2); }

// The next list is for the player, who opens the window.
HANDLE("socket_closed", const Json &) { groupsToClaim.clear(); }

HANDLE("game_get_achievement_info", const MsgAchievementInfo &msg)
{
	if(groupsToClaim.erase(msg.main_id)) {
		for(const auto &row : msg.mainAchieveDetails) {
			if(row->state == Achievement::State::REACHED)
				NetSender::SendGetAchievementReward(row->achievement_id, msg.main_id);
		}
		return;
	}
	Achievement::Apply(msg);
	EventCenter::Trigger("show_achievement_main");
}

HANDLE("game_get_achievement_detail", const MsgAchievementUnlock &msg)
{
	EventCenter::Trigger("show_achievement_unlock", {Wrap(AchievementNews(msg))});
}

HANDLE("game_achievement_open", const MsgAchievementOpen &)
{
	Achievement::SetAvailable(true);
	EventCenter::Trigger("show_achievement_open");
}

REFLECT(Achievement, Shared)
{
	STATICS(isShowAchievement, listType, GetAchieveMainDataIndex, RowCount);
	STATICS_OF(group, main_id, sub_id);
	// The server's active achievement. Only scripts read it.
	STATIC_AS(achievement_id, group, active_achievement_id);
}
}
