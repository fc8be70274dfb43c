/*
 * Puts the pig's presence and the last prize back to their resting values, and lets only the
 * lobby's game data decide whether the pools are shown.
 */
#include "GoldenPig.h"

#include "GameDataMessage.h"
#include "Me.h"
#include "NetCenter.h"
#include "Reflect.h"

namespace Rivu {
void GoldenPig::GoldenPigRelease()
{
	slotRewardChip = 0;
	inGoldenPig = false;
	slotScoreDouble = 1;
}

HANDLE("game_data", const MsgGameData &msg)
{
	if(msg.gameId == HALL_GAME)
		GoldenPig::isShowLotteryPool = msg.gdata.isShowLotteryPool;
}

REFLECT(GoldenPig, Shared) { STATICS(inGoldenPig, isShowLotteryPool, coLotteryPool, slotList, slotScore, slotRewardChip, slotScoreDouble, goldPigEvtId); }
}
