/*
 * Sends the pinball's requests, where `b_pos` is the chosen slot. Each answer arrives under the
 * request's name with "game_" in front, which is what BallinkoHandler.cpp listens for.
 */
#include "BallinkoSender.h"

#include "client/net/NetSender.h"

namespace Rivu::NetSender {
REQUEST(SendBallInkoHeatInfo) { SendFishMsg("game", "get_pinball_info"); }
REQUEST(SendBallInkoHeat, int ball) { SendFishMsg("game", OnceOnly("get_pinball_path"), {{"b_pos", ball}}); }
REQUEST(SendBallInkoHeatPro, int ball) { SendFishMsg("game", OnceOnly("get_pinball_v1_path"), {{"b_pos", ball}}); }

REQUEST(SendBallInkoHeatProNoFree, Text productId)
{
	SendFishMsg("game", OnceOnly("pinball_v1_refresh_nofree_game"), {{"productId", productId}});
}
}
