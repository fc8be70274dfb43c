#pragma once

#include "GameEffectBossBase.h"

namespace Rivu {
class FishMask;

// The table is dark around the angler of the abyss, except for its body and its light. In each round, jaws close over the table.
class GameEffectFish1505 : public GameEffectBossBase {
public:
	void OnDisable() override;
	void OnEventFishDie(const FishGone &fish) override;

protected:
	void Init() override;
	void _ModelEffect() override;
	void _ExplodeEffect() override;

private:
	void InitDarkMask();
	void RemoveDarkMask();
	// Darkens the water around the angler as well.
	void InitBackground();
	// Gives the water its own look back.
	void UnInitBackground();

	// The material that the water gets back at the end of the show.
	Obj<Material> plainMaterial;
	// The shade over the table.
	Ref<Node> maskGo;
	// Leaves the angler visible under the mask over the table.
	Ref<FishMask> fishMask;
	// Leaves the angler visible in the water.
	Ref<FishMask> fishMaskBg;
};
}
