// The gift for the first visit to the fan page.
#include "sandbox/Answer.h"
#include "sandbox/shared/Worth.h"

namespace Rivu {
ANSWER("game_attention_reward_do_attention")
{
	constexpr int TAKEN = -2;
	if(account.Read(Notes::FAN_PAGE_SEEN))
		return Refuse(TAKEN);
	account.Write(Notes::FAN_PAGE_SEEN, true);
	const int64_t gift = Worth::ScaledGift(account, 10'000);
	account.Add(Account::COINS, gift);
	Reply({{"rewards", Json::Array({{{"name", Account::COINS}, {"count", gift}, {"desc", ""}}})}});
}
}
