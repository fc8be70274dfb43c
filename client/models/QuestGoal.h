#pragma once

namespace Rivu {
// The goals from which new players choose at the end of their quest. "EVT_FORTUNE_QUEST_NEXT" names the goal at a machine, where the
// dock of that event opens its window.
struct QuestGoal {
	static constexpr const char *NONE = "";
	static constexpr const char *FISH = "Rivu";
	static constexpr const char *DAILY_MISSION = "DailyMission";
	static constexpr const char *FEAST = "LotteryTicket";
	static constexpr const char *PEARLS = "PearlGift";
	static constexpr const char *SEASON = "Competition";
};
}
