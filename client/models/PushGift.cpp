/*
 * Copies the push state from the game data, and splits the gift's rewards into coins, group 0, and
 * diamonds, group 1; a missing group clears its old list.
 */
#include "PushGift.h"

#include "client/messages/GameDataMessage.h"
#include "client/messages/GiftMessages.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
void PushGift::Apply(const GameData &msg)
{
	pushFlag = msg.gdata.pushOpenFlag == 1;
	rewardState = msg.gdata.pushRewardIsClaim;
}

void PushGift::Apply(const PushGiftInfo &msg)
{
	coins = msg.rewards.empty() ? vector<int64_t>() : msg.rewards[0];
	diamonds = msg.rewards.size() < 2 ? vector<int64_t>() : msg.rewards[1];
}

REFLECT(PushGift, Shared) { STATICS(pushFlag, nativeFlag, rewardState); }
}
