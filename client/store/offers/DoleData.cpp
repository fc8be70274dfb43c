/*
 * Holds the state of the wheel offer from its arrival to the booked win: the offer, the bought
 * pack, the draw, and whether the lobby still has to show it.
 */
#include "DoleData.h"

#include "client/core/ItemId.h"
#include "client/core/ServerClock.h"
#include "client/messages/paid/PaidRewards.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
void DoleData::BookWin(const DoleLottery &msg)
{
	// The draw uses up the bought pack's spin.
	buyGift = {};
	win = msg;
	rewards = msg.goldTotal > 0 ? BookReward(CurrencyId::COINS, msg.goldTotal) : Rewards();
}

void DoleData::Postpone(int type)
{
	// Only 0 accepts a new kind: one postponed earlier stays, and so does the -1 that Release
	// sets.
	if(!showType)
		showType = type;
}

bool DoleData::TakePostponed()
{
	if(showType < 1)
		return false;
	showType = 0;
	return true;
}

void DoleData::Release()
{
	info = {};
	buyGift = {};
	win = {};
	rewards = {};
	showType = -1;
}

bool DoleData::IsRunning() { return LeftTime() > 0; }
int64_t DoleData::LeftTime() { return info ? max<int64_t>(info->endTime - ServerClock::NowSeconds(), 0) : 0; }

REFLECT(DoleData, Shared) { STATICS(showType, IsRunning, LeftTime, Release); }
}
