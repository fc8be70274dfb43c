#pragma once

#include "client/slots/framework/MachineEffects.h"
#include "client/slots/games/ReelSymbol.h"
#include "client/slots/reels/SlotsController.h"

namespace NS_SLOTS {
// The lightning of one coin: a frame while it waits, a flash and a bolt when it is paid.
class CoinLightning : public Component {
public:
	void StrikeAt(Vec3 target);

	Ref<Node> frame, shine;
	Ref<LightningEffect> lightning;
};

// The payout of the coins in Dragon Tide: each has a frame, and a bolt from the frame to the sum.
class LightningEffectMgr : public Component {
public:
	void Create(Ref<SlotsController> reels, const std::vector<int> &coins);
	void StrikeFrom(int cell);

	// The sum that the bolts strike.
	Ref<Node> LightningTarget;

private:
	// The sum flashes where a bolt strikes.
	void ShowLightingHitEffect();

	// The lightning around each coin, by its cell.
	std::map<int, Ref<CoinLightning>> effects;
	// Shown where a bolt strikes.
	Ref<Node> flash;
};
}
