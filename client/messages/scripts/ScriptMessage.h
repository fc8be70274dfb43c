// What the messages in this folder have in common. Only scripts use them; no part of the game does yet. A `code` other than 0 is a refusal.
#pragma once

#include "client/messages/paid/MsgGiftItem.h"
#include "client/net/MessageReading.h"
#include "client/net/MsgBase.h"

namespace Rivu {
struct ScriptMessage {
	Text action, subAction;
	int gameId = 0, code = 0;
	int64_t userId = 0;
	void ReadHead(const Json &in) { READ(in, action, subAction, gameId, userId, code); }
};

// For messages that send a list where only the first reward counts.
inline Rewards ReadFirstReward(const Json &list) { return list.Size() ? ReadRewards(Json::Array({list.At(0)})) : Rewards(); }
}
