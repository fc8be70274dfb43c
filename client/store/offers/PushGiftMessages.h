#pragma once

#include "client/store/PackMessages.h"

namespace Rivu {
// What the gift for players who allow push messages may contain: the least and the most of each.
struct PushGiftInfo {
	std::vector<int64_t> coins, diamonds;
	void Read(const Json &in);
};
using MsgPushGiftInfo = Result<PushGiftInfo>;
using MsgPushGiftReward = Result<GiftReward>;
}
