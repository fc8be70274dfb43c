/*
 * Sends the hunt's requests. The volley and the gift claim, which spend or collect something, are
 * wrapped in `OnceOnly`; the plain queries are not. Answers arrive separately, as messages.
 */
#include "HuntSharkSender.h"

#include "client/net/NetSender.h"

namespace Rivu::NetSender {
REQUEST(HuntShark, int times) { SendFishMsg("game", OnceOnly("hitNian"), {{"hitType", "big"}, {"hitTimes", times}}); }
void RequestSharkHunt() { SendGameMsg("enterCNYDefend"); }
void RequestSharkDamageRanking() { SendFishMsg("game", "getCNYRank"); }
void RequestSharkHitRanking() { SendFishMsg("game", "getCNYSingleDamageRank"); }
void RequestTorpedoGift() { SendFishMsg("game", "dbs_get_info_by_charge"); }
void ClaimTorpedoGift() { SendFishMsg("game", OnceOnly("dbs_get_reward_by_charge")); }
}
