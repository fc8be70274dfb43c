// The gift for the first visit to the fan page.
#include "sandbox/Answer.h"
#include "sandbox/shared/Economy.h"

namespace Rivu {
ANSWER("game_attention_reward_do_attention")
{
	constexpr int CLAIMED = -2;
	if(account.Read(Saved::FAN_PAGE_SEEN))
		return Refuse(CLAIMED);
	account.Write(Saved::FAN_PAGE_SEEN, true);
	const int64_t gift = Economy::ScaledGift(account, 10'000);
	account.Add(CurrencyId::COINS, gift);
	Reply({{"rewards", Json::Array({{{"name", Account::NameOf(CurrencyId::COINS)}, {"count", gift}, {"desc", ""}}})}});
}
}
