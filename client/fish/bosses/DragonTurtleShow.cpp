#include "DragonTurtleShow.h"

#include "client/View.h"
#include "client/fish/effects/ScoreEffects.h"
#include "engine/anim/Tween.h"

using namespace std;

namespace Rivu {
void GameEffectFish1506::_ModelEffect()
{
	++roundCounter;
	PutOnStage(LoadStagePart(config->effectPrefab));

	After(config->explodeTime, [this] {
		ShakeStrongly();
		if(!counterGo)
			return;
		counterGo->AddEffect();
		counterGo->NumberAdd();
	});
	After(config->explodeTime + config->explodeFishDieDelayTime, [this] { _CaleExplodeFish(); });

	Text sound = "boss_" + to_string(fishResId) + "_bonus";
	if(roundCounter == round()) {
		After(config->explodeTime + 2, [this, sound] {
			if(counterGo)
				counterGo->DisappareEffect(0);
			Audio::StopEffect(sound);
		});
	}

	OnModelEffectFinish();
	if(roundCounter > 1)
		Audio::StopEffect(sound);
	PlaySound(sound);
}

void GameEffectFish1506::_CarrierEffect(Vec2 at)
{
	constexpr float STEP_SECONDS = 0.6666667f;
	carrierGo = LoadPart(config->carrierPrefab, at);
	if(!carrierGo)
		return Log::Warning("carrierGo == null :" + to_string(fishId));

	FitToStage(carrierGo);
	ShowRays(at);
	carrierGo->localScale = {0, 0, 1};

	RunAction(carrierGo,
		Sequence({
			DelayTime(STEP_SECONDS),
			ScaleTo(STEP_SECONDS, 1),
			DelayTime(STEP_SECONDS),
			CallFunc(this, &GameEffectFish1506::OnCarrierShown),
			MoveTo(1, Vec3{})->Ease(EaseType::CubicOut),
			RemoveSelf(),
		}));
	PlayBossSound("_carrier");
}

REFLECT(GameEffectFish1506, GameEffectBossBase) {}
}
