// The player's rating of the game, and the visit to the fan page.
#include "Answer.h"
#include "Worth.h"

namespace Rivu {
ANSWER("game_attention_reward_do_attention")
{
	if(books.notes.At("fanpage").ToText() == "1")
		return Reply({{"code", -2}});
	books.notes.Set("fanpage", 1);
	const int64_t gift = Worth::Grown(books, 10'000);
	books.Add(Books::COINS, gift);
	Reply({{"rewards", Json::Array({{{"name", Books::COINS}, {"count", gift}, {"desc", ""}}})}});
}
}
