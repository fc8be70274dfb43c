#pragma once

#include "GameEffectBossBase.h"
#include "client/fish/fishes/FishMask.h"

namespace Rivu {
// Darkens the water, except for the angler. The water has its own look back when this is removed.
class DarkWater : public FishMask {
public:
	void OnCreate() override;
	void OnLateFrame() override;
	void OnDestroy() override;

	// The shade over the table: the water is as dark.
	Ref<CanvasGroup> shade;

private:
	Obj<Material> plainMaterial;
};

// The table is dark around the angler of the abyss, except for its body and its light: less so once all have seen it come. In each round,
// jaws close over the table.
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

	// The shade over the table.
	Ref<Node> maskGo;
	// Leaves the angler visible under the mask over the table.
	Ref<FishMask> fishMask;
	// Leaves the angler visible in the dark water.
	Ref<DarkWater> fishMaskBg;
};
}
