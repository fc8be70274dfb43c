#include "Captain.h"

#include "ActivityList.h"
#include "Notices.h"
#include "Random.h"
#include "Today.h"

namespace Rivu {
namespace {
	constexpr int64_t BASE = 2000;
	constexpr int FACTORS[] = {1, 2, 2, 3, 3, 4, 5, 10};

	bool IsFree(const Books &books, double now, const Text &game) { return !Today::Has(books, now, "captain_" + game); }
}

Json Captain::Page(const Books &books, double now, int64_t end)
{
	return {{"endTime", end}, {"name", "string_captain"}, {"bundle", "ui_warcraft"}, {"prefab", "captain"}, {"base", BASE},
		{"die", IsFree(books, now, "die")}, {"wheel", IsFree(books, now, "wheel")}};
}

NOTICE("captain") { return IsFree(books, now, "die") + IsFree(books, now, "wheel"); }

ANSWER("activity_fish_captain")
{
	Text game = params.At("game").ToText();
	if((game != "die" && game != "wheel") || !IsFree(books, Now(), game))
		return Reply({{"code", 1}});
	int factor = game == "die" ? Random::Range(1, 7) : FACTORS[Random::Range(0, int(std::size(FACTORS)))];
	books.notes.Set("captain_" + game, Today::Number(Now()));
	books.Add(Books::COINS, BASE * factor);
	Reply({{"game", game}, {"base", BASE}, {"factor", factor}});
	ActivityList::TellAnew(server);
}
}
