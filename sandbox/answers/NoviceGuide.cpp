// The steps of the new players' guide, and what its tasks pay.
#include "Answer.h"
#include "Novice.h"
#include "ReadNote.h"

namespace Rivu {
ANSWER("game_slot_do_new_user_guide")
{
	int step = params.At("step").As<int>();
	Json note = ReadNote(account, "novice", Json::Object());
	note.Set("states", step < 3 ? 1 : 2);
	account.notes.Set("novice", note);
	Novice::OnLogin(account);
	Reply({{"step", step}});
}

ANSWER("game_slot_do_new_user_task")
{
	if(!Novice::PayTask(server))
		return Reply({{"code", -3}});
	Novice::OnLogin(account);
	Json next = account.notes.At("slotNewUser").At("task");
	Reply({{"next_task_info", next ? next : Json{{"is_end", 1}}}});
}
}
