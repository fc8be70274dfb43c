#pragma once

namespace Rivu {
// The events between tasks and the controller of their banners.
struct GameTaskConst {
	// Arguments: the bundle and the name of the banner's template.
	static constexpr const char *EVT_TASK_TITLE_SHOW = "EVT_TASK_TITLE_SHOW", *EVT_TASK_TITLE_HIDE = "EVT_TASK_TITLE_HIDE",
								*EVT_TASK_TITLE_FINISH = "EVT_TASK_TITLE_FINISH";
	// Argument: the template.
	static constexpr const char *EVT_TASK_TITLE_CLOSE = "EVT_TASK_TITLE_CLOSE", *EVT_TASK_TITLE_OPEND = "EVT_TASK_TITLE_OPEND";
	static constexpr const char *EVT_TASK_TITLE_ALL_HIDE = "EVT_TASK_TITLE_ALL_HIDE",
								*EVT_TASK_TITLE_ALL_RESET = "EVT_TASK_TITLE_ALL_RESET";

	static constexpr const char *TITLE_NAME_NEWBIE_TASK = "newbie_task_title", *TITLE_NAME_NEWBIE_REWARD = "newbie_reward_title",
								*TITLE_NAME_GOLD_PIG = "pig_title", *TITLE_NAME_PANEL = "title_panel";
	// All banners of the controller.
	static constexpr const char *TITLES[] = {TITLE_NAME_NEWBIE_TASK, TITLE_NAME_NEWBIE_REWARD, TITLE_NAME_GOLD_PIG, TITLE_NAME_PANEL};
};
}
