#pragma once

#include "AchievementMessages.h"
#include "client/core/PerPlayer.h"

namespace Rivu {
struct AchievementClaimed {
	static constexpr const char *EVENT = "get_achievement_reward";
	Obj<WrappedValue<Rewards>> rewards;
	// The achievement that takes the place of the claimed one.
	AchievementInfo::Row next;
	int64_t achievementId = 0;
	int points = 0;
};

// The achievements of the group on display.
struct Achievement : Shared {
	using AchieveMain = AchievementInfo::AchieveMain;
	using State = AchievementInfo::AchieveSub::AchieveDetail::State;
	enum ListType { REFRESH = 0, REBUILD = 3 };
	// In place of a part's id: the whole group.
	static constexpr int WHOLE_GROUP = 0;

	static void Apply(const AchievementInfo &msg) { group = msg; }
	static void SetAvailable(bool isAvailable) { isShowAchievement = isAvailable; }

	// The reward of that achievement has been paid.
	static void MarkClaimed(int64_t achievementId);

	// Null if the group is unknown.
	static const AchieveMain *GetAchieveMainData(int mainId);
	// -2 if the group is unknown.
	static int GetAchieveMainDataIndex(int mainId);
	// Asks for the first group with an achievement to claim, else for the first of all; the answer opens the window.
	static void Open();
	// Asks for the group on display anew.
	static void Refresh();
	// Asks for a whole group; the answer opens the window.
	static void RequestGroup(int mainId);
	// Asks for another group, which the open window then shows.
	static void SelectGroup(int mainId);
	// Selects a part of the group, or WHOLE_GROUP.
	static void SelectPart(int subId) { group.sub_id = subId; }
	// The achievements of each part.
	static Map<int, AchievementInfo::Rows> achieveDetailsDict() { return AchievementInfo::detailsDict(group.mainAchieveDetails); }
	// The achievements of that part, or of the WHOLE_GROUP; none for an unknown one.
	static AchievementInfo::Rows RowsOf(int subId);
	static int RowCount(int subId) { return RowsOf(subId).Size(); }

	// Whether this player has achievements at all.
	static inline PerPlayer<bool, Achievement> isShowAchievement = true;
	// The group on display, as the server has sent it. The player selects a part of it, or WHOLE_GROUP.
	static inline PerPlayer<AchievementInfo, Achievement> group = AchievementInfo{.sub_id = WHOLE_GROUP};
	// How a script's window updates its lists at the next answer. The game's own window always fills them anew.
	static inline PerPlayer<ListType, Achievement> listType = REFRESH;
};
}
