// The daily gift for sharing a link to the game.
#include "Answer.h"
#include "ServerDay.h"

namespace Rivu {
ANSWER("get_share_info_share_complete_reward")
{
	constexpr int TAKEN = -3;
	if(ServerDay::Has(books, Now(), "shared"))
		return Reply({{"code", TAKEN}});
	books.notes.Set("shared", ServerDay::Number(Now()));
	Json gift = Books::Rewards({{Books::DIAMONDS, 8}});
	books.Earn(gift);
	Reply({{"reward", gift}});
}
}
