#include "GameEffectFakeCoin.h"

#include "GameEffect.h"
#include "GameView.h"
#include "Position.h"
#include "Random.h"

namespace Rivu {
int GameEffectFakeCoin::FakeFishInfo()
{
	int small = Random::Range(1101, 1120), big = Random::Range(1201, 1210);
	return small <= 1113 ? small : big > 1205 ? Random::Range(1302, 1307) : big;
}

void GameEffectFakeCoin::PlayCoinEffect(int seatId, int fishResId, Vec2 pos, bool isRecovery, bool isRoundGain, CountedCoins told)
{
	if(GameEffect::inst)
		GameEffect::inst->GoldFlyFake({.seatId = seatId,
										  .fishId = told.bossId,
										  .fishResId = fishResId ? fishResId : FakeFishInfo(),
										  .fishPos = pos,
										  .gold = told.coins,
										  .isRecovery = isRecovery},
			isRoundGain);
}

void GameEffectFakeCoin::PlayFishPos(int seatId, float radius, float interval, bool isRecovery, bool isRoundGain)
{
	if(!GameView::inst)
		return;
	for(int fishId : GameView::inst->GetFishesInRangeEvenly({}, radius, interval))
		PlayCoinEffect(seatId, GameView::inst->GetFish(fishId)->fishResId, *GameView::inst->GetFishPosUI(fishId), isRecovery, isRoundGain);
}

void GameEffectFakeCoin::PlayRandomPosSingle(int seatId, Vec2 randomPos, float radius, bool isRecovery, bool isRoundGain)
{
	Vec2 stray{Random::Range(-radius, radius), Random::Range(-radius, radius)};
	PlayCoinEffect(seatId, Random::Range(1101, 1114), randomPos + stray, isRecovery, isRoundGain);
}

void GameEffectFakeCoin::PlayAveragePos(int seatId, int row, int cow, float random, bool isRecovery, bool isRoundGain, CountedCoins told)
{
	if(row < 1 || cow < 1)
		return;
	int left = (row + 1) * (cow + 1);
	Vec2 step{Position::SizeUI().x / float(row), Position::SizeUI().y / float(cow)};
	for(int i = 0; i <= row; ++i)
		for(int j = 0; j <= cow; ++j) {
			Vec2 stray{Random::Range(-random, random), Random::Range(-random, random)};
			int64_t share = told.coins / left--;
			told.coins -= share;
			PlayCoinEffect(seatId, 0, Vec2{float(i - row / 2), float(j - cow / 2)} * step + stray, isRecovery, isRoundGain,
				{share, told.bossId});
		}
}
}
