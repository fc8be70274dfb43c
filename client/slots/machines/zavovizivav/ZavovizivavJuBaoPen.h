// The bowl above the reels. Every wild throws its coins into it, and it fills over many spins; when the server says so it
// overflows, and the game of picks begins.
#pragma once

#include "Component.h"

namespace NS_SLOTS {
class ZavovizivavJuBaoPen : public Component {
public:
	void OnCreate() override { brim = heap->localPos.y; }
	void OnEnable() override;
	// From these places on the screen, each a wild.
	void Collect(std::vector<Vec3> wilds);
	void OnEventTriggerFortuneGame(Args);
	void OnStopSpin(Args);

	// It rests as "empty", "half_full1" or "half_full2", takes coins as "empty2", "half_full1_2" or "half_full2_2", and opens
	// with "full".
	Ref<Animator> skg;
	// What rises in it, and what flies there.
	Ref<Node> heap, wildCoin;

private:
	static constexpr int JBPEmptyLimit = 3, JBPHalfLimit = 45;

	void PlayJuBaoPenNormalAnim();
	void PlayJuBaoPenAddAnim();
	Routine PlayFlyCoinEffect(std::vector<Vec3> wilds);
	void Toss(Vec3 wild);
	void EndOpening();

	// Where the coins lie when it is full.
	float brim = 0;
};
}
