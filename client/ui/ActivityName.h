#pragma once

namespace Rivu {
// The activities that buttons of the fish game open, by the names that servers give them. Each is the key of its text, too.
struct ActivityName {
	static constexpr const char *DAILY_TASKS = "每日任务";
	static constexpr const char *FREE_COINS = "开运福利";
	static constexpr const char *GROWTH_FUND = "成长基金";
	static constexpr const char *LUCKY_STRIKE = "鸿运当头";
	static constexpr const char *SHARK_HUNT = "狩猎大白鲨";
};
}
