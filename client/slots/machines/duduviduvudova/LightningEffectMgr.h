#pragma once

#include "ReelSymbol.h"
#include "SlotsController.h"

namespace NS_SLOTS {
// The payout of the coins in Dragon Tide: each has a frame, and a bolt from the frame to the sum.
class LightningEffectMgr : public Component {
public:
	// Each of the reels shows a single symbol.
	void Create(Ref<SlotsController> reels, const std::vector<int> &coins);
	void StrikeFrom(int cell);

	// The sum that the bolts strike.
	Ref<Node> LightningTarget;

private:
	void ShowLightingHitEffect();

	// The lightning around each coin, by its cell.
	std::map<int, Ref<Node>> effects;
	// Shown where a bolt strikes.
	Ref<Node> flash;
};
}
