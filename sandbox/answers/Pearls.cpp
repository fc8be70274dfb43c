#include "Answer.h"

namespace Rivu {
// Packs for pearls, for a player who has run out of coins.
ANSWER("table_call2_peal_present_discount_gift_info")
{
	if(!books.Coins())
		server.SayMessage("game_peal_present_discount_gift_info");
}
}
