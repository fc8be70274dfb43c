#include "PushGift.h"

#include "GameDataMessage.h"
#include "GiftMessages.h"
#include "Reflect.h"

namespace Rivu {
void PushGift::ReadFrom(const GameData &msg)
{
	pushFlag = msg.gdata.pushOpenFlag == 1;
	rewardState = msg.gdata.pushRewardIsClaim;
}

void PushGift::ReadFrom(const PushGiftInfo &msg)
{
	coins = msg.rewards.empty() ? std::vector<int64_t>() : msg.rewards[0];
	diamonds = msg.rewards.size() < 2 ? std::vector<int64_t>() : msg.rewards[1];
}

REFLECT(PushGift, Shared) { STATICS(pushFlag, nativeFlag, rewardState); }
}
