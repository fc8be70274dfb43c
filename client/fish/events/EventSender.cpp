#include "EventSender.h"

#include "NetSender.h"
#include "NianMonster.h"
#include "XiaoGeiMu.h"

namespace Rivu::NetSender {
// Scripts know it by another name.
[[maybe_unused]] static const bool isStartKnown = Know("StartMiniGame", &StartXiaoGeiMu);
void StartXiaoGeiMu() { SendTableMsg("table_call2", "miniGame", {{"subAction", "start"}}); }
REQUEST(MermaidDraw, Text loc, int cardId) { SendTableMsg("table_call2", "miniGame", {{"subAction", "draw"}, {"loc", loc}, {"cardId", cardId}}); }
REQUEST(OpenChest, Text loc) { MermaidDraw(loc, XiaoGeiMu::cardId); }
REQUEST(PhantomChief) { SendTableMsg("table_call2", "miniGame", {{"subAction", "spin"}, {"cardId", XiaoGeiMu::cardId}}); }
REQUEST(NewbieRewardHuanqu) { SendTableMsg("table_call2", "newbie_reward_huanqu"); }
REQUEST(RequestMonsterReward, Text rewardType)
{
	int32_t visit = 0;
	Texts::TryInt32(NianMonster::bigNianVersion, visit);
	SendFishMsg("game", Deed("server_big_nian_get_reward"), {{"rewardType", rewardType}, {"bigNianVersion", visit}});
}
}
