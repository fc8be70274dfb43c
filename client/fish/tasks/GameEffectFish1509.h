#pragma once

#include "GoldenPig.h"
#include "client/fish/effects/FishShow.h"
#include "client/fish/table/TableEvents.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Waits for the end of a golden pig that swims. When it is caught, it is named, then the reels begin: the player's own
// drops into his treasury, where they stand.
class GameEffectFish1509 : public Component, public FishShow {
public:
	void Begin(const FishBorn &fish) override;
	void OnCatch(const FishCaught &caught);
	// He takes his leave in a flash.
	void OnFishLeft(const FishLeft &fish);
	void OnFishGone(const FishGone &fish);
	void RemoveUnlessCaught();

private:
	bool IsCaught() const { return reels.has_value(); }
	void LeapIntoTreasury();
	// What the pig himself pays. His machine only tells its own prize.
	void TellCoins(const FishCaught &caught);
	void ShowName(int seatId);
	void ReplaceWheelByReels();

	int fishId = 0;
	// What the catch brings; none while the pig swims.
	std::optional<GoldenPig::ReelsDue> reels;
	Ref<Node> wheel;
};
}
