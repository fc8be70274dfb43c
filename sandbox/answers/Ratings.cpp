// The player's rating of the game, and the visit to the fan page.
#include "Answer.h"
#include "Worth.h"

namespace Rivu {
ANSWER("game_attention_reward_do_attention")
{
	if(account.notes.At("fanpage").ToText() == "1")
		return Reply({{"code", -2}});
	account.notes.Set("fanpage", 1);
	const int64_t gift = Worth::ScaledGift(account, 10'000);
	account.Add(Account::COINS, gift);
	Reply({{"rewards", Json::Array({{{"name", Account::COINS}, {"count", gift}, {"desc", ""}}})}});
}
}
