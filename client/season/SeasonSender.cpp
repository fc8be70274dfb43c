/*
 * Both requests pass on the caller's command and action, and add one id as their only field.
 */
#include "SeasonSender.h"

namespace Rivu::NetSender {
REQUEST(FinishPearlTask, Text cmd, Text action, Text taskId) { SendFishMsg(cmd.c_str(), OnceOnly(action.c_str()), {{"task_id", taskId}}); }

REQUEST(FinishPearlBkrpFreeGift, Text cmd, Text action, Text productId)
{
	SendFishMsg(cmd.c_str(), OnceOnly(action.c_str()), {{"product_id", productId}});
}
}
