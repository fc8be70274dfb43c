// The player's rating of the game, and the visit to the fan page.
#include "Answer.h"

namespace Rivu {
ANSWER("game_attention_reward_do_attention")
{
	constexpr int64_t GIFT = 10000;
	if(books.notes.At("fanpage").ToText() == "1")
		return Reply({{"code", -2}});
	books.notes.Set("fanpage", 1);
	books.Add(Books::COINS, GIFT);
	Reply({{"rewards", Json::Array({{{"name", Books::COINS}, {"count", GIFT}, {"desc", ""}}})}});
}
}
