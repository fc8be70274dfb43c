/*
 * Builds the messages of the pearl activity; the tasks go out as fish messages, the requests for
 * the discount pack as table messages.
 */
#include "PearlSender.h"

namespace Rivu::NetSender {
void RequestPearlTask() { SendFishMsg("game", "notify_peal_task_info"); }
void RequestPearlLobbyTime() { SendFishMsg("game", BestEffort("peal_present_notice")); }
void RequestPearlBankruptGift() { SendTableMsg("table_call2", "peal_present_discount_gift_info"); }
void RequestFirstPearlBankruptGift() { SendTableMsg("table_call2", "peal_present_discount_gift_info", {{"mark_start", "1"}}); }

// A claim makes the server pay, hence OnceOnly; the requests above merely ask for state.
REQUEST(FinishPearlTask, Text cmd, Text action, Text taskId) { SendFishMsg(cmd.c_str(), OnceOnly(action.c_str()), {{"task_id", taskId}}); }

REQUEST(FinishPearlBkrpFreeGift, Text cmd, Text action, Text productId)
{
	SendFishMsg(cmd.c_str(), OnceOnly(action.c_str()), {{"product_id", productId}});
}
}
