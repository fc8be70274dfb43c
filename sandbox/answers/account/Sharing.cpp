// The daily gift for sharing a link to the game.
#include "sandbox/Answer.h"
#include "sandbox/calendar/ServerDay.h"

namespace Rivu {
namespace {
	const SavedValue<int64_t> LAST_SHARING_DAY{"lastSharingDay"};
}

ANSWER("get_share_info_share_complete_reward")
{
	constexpr int CLAIMED = -3;
	if(ServerDay::WasDoneToday(account, Now(), LAST_SHARING_DAY))
		return Refuse(CLAIMED);
	ServerDay::MarkDone(account, Now(), LAST_SHARING_DAY);
	Json gift = Account::Rewards({{CurrencyId::DIAMONDS, 8}});
	account.AddRewards(gift);
	Reply({{"reward", gift}});
}
}
