#include "MarshalShow.h"

#include "GameEffectFakeCoin.h"
#include "View.h"

namespace Rivu {
void GameEffectFish1527::OnEventBOSSEvent(const Text &moment, Ref<Node> sender)
{
	if(moment == "1527_jineng1_disappare" && roundCounter == round)
		Destroy(sender);
}

void GameEffectFish1527::_ModelEffect()
{
	Ref<Node> model = PlayRound(effectPrefab, explodeTime, explodeTime + explodeFishDieDelayTime);
	After(0.7f, [this] { Shake({.seconds = explodeTime, .strength = 0.05f}); });
	After(explodeTime - 1.2f, [this] { CameraScaleEffect(); });
	OnModelEffectFinish();
	PlayBossSound("_bonus");
	Run(&GameEffectFish1527::PlayFakeCoinOnModelPosition, model, 3);
}

Ref<Node> GameEffectFish1527::_ExtendModelEffect()
{
	Ref<Node> model = GameEffectBossBaseXiYou::_ExtendModelEffect();
	After(1, [this] { Shake({.seconds = extendExplodeTime, .strength = 0.05f}); });
	After(extendRoundTime, [this] { Cheer(); });
	After(extendExplodeTime + 0.5f, [this] { GameEffectFakeCoin::PlayAveragePos(seatId, {.columns = 4, .rows = 3, .stray = 100}); });
	After(extendExplodeTime + 1.2f, [this] {
		GameEffectFakeCoin::PlayFishPos(seatId, {.radius = 6, .interval = 3});
		GameEffectFakeCoin::PlayAveragePos(seatId, {.columns = 3, .rows = 2, .stray = 100});
	});
	Run(&GameEffectFish1527::PlayFakeCoinOnModelPosition, model, 1.5f);
	return model;
}

void GameEffectFish1527::CameraScaleEffect()
{
	SwingTable({{.x = 2, .y = 2, .seconds = 1}, {.x = 1, .y = 1, .seconds = 0.1f}});
	After(1.1f, [this] { Shake({.seconds = 2, .strength = 0.1f}); });
}

REFLECT(GameEffectFish1527, GameEffectBossBaseXiYou) {}
}
