#include "Notices.h"
#include "Random.h"

namespace Rivu {
namespace {
	constexpr const char *NOTE = "magicbox";
	constexpr int64_t DAY = 86400;
	constexpr int PLACES = 30;

	struct Round {
		int32_t day = 0, turns = 3;
		std::vector<int32_t> used;
		void Read(const Json &in) { READ(in, day, turns, used); }
	};

	// Each day brings new draws and a new round.
	Round Today(const Books &books, double now)
	{
		Round round;
		if(Json note = books.notes.At(NOTE))
			ReadValue(note, round);
		int32_t day = int32_t(int64_t(now) / DAY);
		return round.day == day ? round : Round{day, 3, {}};
	}
}

ANSWER("game_get_magicbox_info")
{
	Round round = Today(books, Now());
	Reply({{"res", {{"usedPositions", round.used}, {"isRoundEnd", int(round.used.size() == PLACES)}, {"slotTimes", round.turns}, {"hasGotSlotTime", 1},
		{"dayLeftSeconds", DAY - int64_t(Now()) % DAY}}}});
}

ANSWER("game_magicbox_slot")
{
	Round round = Today(books, Now());
	if(round.turns < 1 || round.used.size() == PLACES)
		return Reply({{"code", 1}});
	int32_t pos = 0;
	do
		pos = Random::Range(1, PLACES + 1);
	while(std::ranges::find(round.used, pos) != round.used.end());
	round.used.push_back(pos);
	--round.turns;
	books.notes.Set(NOTE, {{"day", round.day}, {"turns", round.turns}, {"used", round.used}});
	Json prize = server.Message("game_get_magicbox_rewards").At("result").At("res").At(pos - 1).At("reward");
	books.Add(prize.At("name").ToText(), prize.At("count").As<int64_t>());
	Reply({{"res", {{"pos", pos}, {"isRoundEnd", 0}, {"rewards", Json::Array({prize})}}}});
}

NOTICE("magicbox") { return Today(books, now).turns; }
}
