// How servers name the activities that buttons of the fish game open.
#pragma once

namespace Rivu {
// Each name is the key of its text, too.
struct ActivityName {
	static constexpr const char *DAILY_TASKS = "每日任务";
	static constexpr const char *FREE_COINS = "开运福利";
	static constexpr const char *GROWTH_FUND = "成长基金";
	static constexpr const char *LUCKY_STRIKE = "鸿运当头";
	static constexpr const char *SHARK_HUNT = "狩猎大白鲨";
};

// For those with a button of their own.
struct ActivityId {
	static constexpr const char *FEAST_SHOP = "theme_exchange";
	static constexpr const char *FEAST_TASKS = "theme_task";
	static constexpr const char *FREE_COINS = "free_coin_lottery";
	static constexpr const char *JOURNEY = "monopoly";
	static constexpr const char *LUCKY_STRIKE = "second_anniversary_lottery";
	static constexpr const char *SEA_BEAST = "bignian2018";
	static constexpr const char *RELICS = "artifact";
	static constexpr const char *SHARK_HUNT = "chinese_new_year";
};
}
