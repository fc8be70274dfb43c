// The steps of the new players' guide, and what its tasks pay.
#include "sandbox/Answer.h"
#include "sandbox/shared/Novice.h"

namespace Rivu {
ANSWER("game_slot_do_new_user_guide")
{
	int step = params.At("step").As<int>();
	Novice::MarkStepShown(account, step);
	Reply({{"step", step}});
}

ANSWER("game_slot_do_new_user_task")
{
	constexpr int NOT_REACHED = -3;
	if(!Novice::PayTask(server))
		return Refuse(NOT_REACHED);

	Json next = Novice::TaskInfo(account);
	Reply({{"next_task_info", next ? next : Json{{"is_end", 1}}}});
}
}
