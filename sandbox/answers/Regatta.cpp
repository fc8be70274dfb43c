#include "Answer.h"

namespace Rivu {
namespace {
	struct Task { const char *id, *name, *icon; int done, target, prize; };
	constexpr Task TASKS[] = {{"1", "string_regatta_sail", "dolphin", 5, 5, 2000}, {"2", "string_regatta_fish", "tropical", 12, 30, 5000}, {"3", "string_regatta_shark", "shark", 1, 3, 20000}};
	constexpr const char *TAKEN = "regatta";
}

// A few races with a prize each; what was taken is noted about the player.
ANSWER("activity_fish_regatta")
{
	Json tasks = Json::Array();
	for(const Task &t : TASKS)
		tasks.Append({{"id", t.id}, {"name", t.name}, {"icon", t.icon}, {"done", t.done}, {"target", t.target}, {"prize", t.prize},
			{"taken", books.notes.At(TAKEN).ToText().find(t.id) != Text::npos}});
	Reply({{"left", 3 * 86400}, {"tasks", tasks}});
}

ANSWER("activity_fish_regatta_take")
{
	Text id = params.At("id").ToText(), taken = books.notes.At(TAKEN).ToText();
	for(const Task &t : TASKS)
		if(t.id == id && t.done >= t.target && taken.find(id) == Text::npos) {
			books.notes.Set(TAKEN, taken + id);
			books.Add(Books::COINS, t.prize);
			return Reply({{"reward", {{Books::COINS, t.prize}}}});
		}
	Reply({{"code", 1}});
}
}
