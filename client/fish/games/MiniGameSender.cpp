/*
 * Sends the requests of the small games, each as the same table call and told apart by subAction:
 * start, draw or spin. A chest is opened by the mermaid's draw request, with the current game's
 * card.
 */
#include "MiniGameSender.h"

#include "XiaoGeiMu.h"
#include "client/core/AtStart.h"
#include "client/net/NetSender.h"

namespace Rivu::NetSender {
// Scripts call this request by another name.
AT_START { Register("StartMiniGame", &StartXiaoGeiMu); }

void StartXiaoGeiMu() { SendTableMsg("table_call2", BestEffort("miniGame"), {{"subAction", "start"}}); }

REQUEST(MermaidDraw, Text place, int cardId)
{
	SendTableMsg("table_call2", BestEffort("miniGame"), {{"subAction", "draw"}, {"loc", place}, {"cardId", cardId}});
}

REQUEST(OpenChest, Text place) { MermaidDraw(place, XiaoGeiMu::cardId()); }
REQUEST(PhantomChief) { SendTableMsg("table_call2", BestEffort("miniGame"), {{"subAction", "spin"}, {"cardId", XiaoGeiMu::cardId()}}); }
}
