// The daily gift for sharing a link to the game.
#include "Answer.h"
#include "ServerDay.h"

namespace Rivu {
ANSWER("get_share_info_share_complete_reward")
{
	constexpr int TAKEN = -3;
	if(ServerDay::WasDoneToday(account, Now(), "shared"))
		return Reply({{"code", TAKEN}});
	account.notes.Set("shared", ServerDay::DayNumber(Now()));
	Json gift = Account::Rewards({{Account::DIAMONDS, 8}});
	account.AddRewards(gift);
	Reply({{"reward", gift}});
}
}
