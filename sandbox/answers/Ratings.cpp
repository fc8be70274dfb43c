// The player's rating of the game, and the visit to the fan page.
#include "Answer.h"
#include "Worth.h"

namespace Rivu {
namespace {
	// 1 once the player has opened the page of friends.
	const Note<int> FAN_PAGE_SEEN{"fanpage"};
}

ANSWER("game_attention_reward_do_attention")
{
	constexpr int TAKEN = -2;
	if(account.Read(FAN_PAGE_SEEN))
		return Reply({{"code", TAKEN}});
	account.Write(FAN_PAGE_SEEN, 1);
	const int64_t gift = Worth::ScaledGift(account, 10'000);
	account.Add(Account::COINS, gift);
	Reply({{"rewards", Json::Array({{{"name", Account::COINS}, {"count", gift}, {"desc", ""}}})}});
}
}
