#pragma once

#include "SpecialFishViews.h"
#include "client/fish/table/GodOfWealth.h"

namespace Rivu {
// The god of wealth grows with the bets shot at him.
class FishView1512 : public FishViewMovingInShow {
public:
	void Init(const FishWave &arrival) override;
	void OnBulletHit() override;
	void OnGodOfWealthUp(const GodOfWealthGrown &grown);

	bool IsBagFull() const { return bag.value >= bag.maxValue; }

	// The god's ingot.
	Ref<Node> yuanbaoGo;
	// The god's sceptre.
	Ref<Node> yuruyiGo;
	// The god's knife.
	Ref<Node> caishendaoGo;
	// Shows that a shot has hurt him.
	Ref<Node> hurtEffect;
	// One for each level.
	SharedList<Ref<Node>> bodyEffects;
	Ref<Animator> caishendaoAnimator;
	Ref<SpriteRenderer> panelRenderer;
	SharedList<Text> sprites;
	Ref<LabelBase> panelText;

private:
	void ShowSmoke();
	void ShowLevel();
	void PlayStanding();

	// The god's level, how much his bag holds, and how much it can hold: 0 in the fish book, where he has none.
	GodOfWealthBag bag{.level = 1};
};
}
