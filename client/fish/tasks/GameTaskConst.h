#pragma once

#include "client/core/Raise.h"

namespace Rivu {
// The events between tasks and the controller of their banners.
struct GameTaskConst {
	// The template of a banner.
	struct Banner {
		using Values = Banner;
		Text bundle, name;
	};

	static constexpr const char *EVT_TASK_TITLE_SHOW = "EVT_TASK_TITLE_SHOW";
	struct TaskBegun : Banner {
		static constexpr const char *EVENT = EVT_TASK_TITLE_SHOW;
	};

	static constexpr const char *EVT_TASK_TITLE_HIDE = "EVT_TASK_TITLE_HIDE";
	struct TaskGone : Banner {
		static constexpr const char *EVENT = EVT_TASK_TITLE_HIDE;
	};

	static constexpr const char *EVT_TASK_TITLE_FINISH = "EVT_TASK_TITLE_FINISH";
	// A task is done, and its reward waits.
	struct TaskDone : Banner {
		static constexpr const char *EVENT = EVT_TASK_TITLE_FINISH;
	};

	// A banner has to close. Its argument is the name of the template.
	static constexpr const char *EVT_TASK_TITLE_CLOSE = "EVT_TASK_TITLE_CLOSE";
	// Another banner is shown. Its argument is the name of the template.
	static constexpr const char *EVT_TASK_TITLE_OPEND = "EVT_TASK_TITLE_OPEND";

	// All banners make way for the Sea Beast.
	static constexpr const char *EVT_TASK_TITLE_ALL_HIDE = "EVT_TASK_TITLE_ALL_HIDE";
	// The banners come back.
	static constexpr const char *EVT_TASK_TITLE_ALL_RESET = "EVT_TASK_TITLE_ALL_RESET";

	static constexpr const char *TITLE_NAME_NEWBIE_TASK = "newbie_task_title";
	static constexpr const char *TITLE_NAME_NEWBIE_REWARD = "newbie_reward_title";
	static constexpr const char *TITLE_NAME_GOLD_PIG = "pig_title";
	static constexpr const char *TITLE_NAME_PANEL = "title_panel";

	// The two banners that the game opens itself.
	static inline const Banner PIG_BANNER{.bundle = "ui_golden_pig", .name = TITLE_NAME_GOLD_PIG};
	static inline const Banner NEWBIE_TASK_BANNER{.bundle = "ui_game", .name = TITLE_NAME_NEWBIE_TASK};

	// All banners that the controller accepts: scripts may open the others, and bring their templates.
	static constexpr const char *TITLES[] = {TITLE_NAME_NEWBIE_TASK, TITLE_NAME_NEWBIE_REWARD, TITLE_NAME_GOLD_PIG, TITLE_NAME_PANEL};
};
}
