#pragma once

namespace Rivu {
// How tasks and the place of their banners hear of each other.
struct GameTaskConst {
	// With the bundle and the name of the banner's template.
	static constexpr const char *EVT_TASK_TITLE_SHOW = "EVT_TASK_TITLE_SHOW", *EVT_TASK_TITLE_HIDE = "EVT_TASK_TITLE_HIDE",
		*EVT_TASK_TITLE_FINISH = "EVT_TASK_TITLE_FINISH";
	// With its name.
	static constexpr const char *EVT_TASK_TITLE_CLOSE = "EVT_TASK_TITLE_CLOSE", *EVT_TASK_TITLE_OPEND = "EVT_TASK_TITLE_OPEND";
	static constexpr const char *EVT_TASK_TITLE_ALL_HIDE = "EVT_TASK_TITLE_ALL_HIDE", *EVT_TASK_TITLE_ALL_RESET = "EVT_TASK_TITLE_ALL_RESET";

	static constexpr const char *TITLE_NAME_NEWBIE_TASK = "newbie_task_title", *TITLE_NAME_NEWBIE_REWARD = "newbie_reward_title",
		*TITLE_NAME_GOLD_PIG = "pig_title", *TITLE_NAME_PANEL = "title_panel";
	// All that may hang there.
	static constexpr const char *TITLES[] = {TITLE_NAME_NEWBIE_TASK, TITLE_NAME_NEWBIE_REWARD, TITLE_NAME_GOLD_PIG, TITLE_NAME_PANEL};
};
}
