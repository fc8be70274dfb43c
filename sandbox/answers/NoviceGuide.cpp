// The steps of the new players' guide, and what its tasks pay.
#include "Answer.h"
#include "Novice.h"
#include "ReadNote.h"

namespace Rivu {
ANSWER("game_slot_do_new_user_guide")
{
	int step = params.At("step").As<int>();
	Json note = ReadNote(books, "novice", Json::Object());
	note.Set("states", step < 3 ? 1 : 2);
	books.notes.Set("novice", note);
	Novice::Greet(books);
	Reply({{"step", step}});
}

ANSWER("game_slot_do_new_user_task")
{
	if(!Novice::Reward(server))
		return Reply({{"code", -3}});
	Novice::Greet(books);
	Json next = books.notes.At("slotNewUser").At("task");
	Reply({{"next_task_info", next ? next : Json{{"is_end", 1}}}});
}
}
