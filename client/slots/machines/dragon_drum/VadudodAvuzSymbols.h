// The cells of Dragon Drum's reels, and the rewards above them.
#pragma once

#include "client/slots/games/RewardPlate.h"
#include "client/slots/lines/LineEffectMgr.h"
#include "engine/anim/Animator.h"

namespace NS_FORTUNE_DRUM {
using namespace NS_SLOTS;

// A drum sparkles until its reel stops.
class VadudodAvuzNormalSymbol : public ReelSymbol {
public:
	void Refresh(MachineModel::CellView view) override;
	void SetDrumParticleVisible(bool visible);
};

// The plate with a reward above a reel.
class VadudodAvuzRewardSymbol : public RewardPlate {
public:
	void PlayShinyEffect() { anim->Play("GameReward_saoguang"); }
	void PlayRewardEffect() { anim->Play("GameReward_baoxing"); }
};

class VadudodAvuzEffectMgr : public LineEffectMgr {};
}
