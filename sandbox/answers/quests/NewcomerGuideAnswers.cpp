// The steps of the new players' guide, and what its tasks pay.
#include "sandbox/Answer.h"
#include "sandbox/shared/NewcomerGuide.h"

namespace Rivu {
ANSWER("game_slot_do_new_user_guide")
{
	int step = params.At("step").As<int>();
	NewcomerGuide::MarkStepShown(account, step);
	Reply({{"step", step}});
}

ANSWER("game_slot_do_new_user_task")
{
	constexpr int NOT_REACHED = -3;
	if(!NewcomerGuide::PayTask(server))
		return Refuse(NOT_REACHED);

	Json next = NewcomerGuide::TaskInfo(account);
	Reply({{"next_task_info", next ? next : Json{{"is_end", 1}}}});
}
}
