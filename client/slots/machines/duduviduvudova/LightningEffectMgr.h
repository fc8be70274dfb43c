// How coins pay: each has a frame, and a bolt that strikes from it to the sum.
#pragma once

#include "ReelSymbol.h"
#include "SlotsController.h"

namespace NS_SLOTS {
class LightningEffectMgr : public Component {
public:
	// For these reels, each with a single place.
	void Create(Ref<SlotsController> reels, const std::vector<int> &coins);
	void Show(int reel);

	// What the bolts strike.
	Ref<Node> LightningTarget;

private:
	void ShowLightingHitEffect();

	std::map<int, Ref<Node>> effects;
	Ref<Node> hit;
};
}
