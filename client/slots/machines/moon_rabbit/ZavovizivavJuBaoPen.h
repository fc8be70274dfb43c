#pragma once

#include "client/slots/games/SkippableShow.h"

namespace NS_SLOTS {
// The bowl above the reels of Moon Rabbit. Wilds fill it with coins over many spins; when the server says so, it overflows, and
// the fortune game begins.
class ZavovizivavJuBaoPen : public Component {
public:
	void OnCreate() override { brim = heap->localPos.y; }
	void OnEnable() override;
	// Throws coins from these places on the screen, one for each wild.
	void ThrowCoins(std::vector<Vec3> wilds) { Run(&ZavovizivavJuBaoPen::PlayFlyCoinEffect, std::move(wilds)); }
	void OnEventTriggerFortuneGame() { Run(&ZavovizivavJuBaoPen::Overflow); }
	void OnStopSpin() { show.OnStop(); }

	// The bowl rests as "empty", "half_full1" or "half_full2", takes coins as "empty2", "half_full1_2" or "half_full2_2",
	// and overflows as "full".
	Ref<Animator> skg;
	// The coins in the bowl.
	Ref<Node> heap;
	// A coin that flies to the bowl.
	Ref<Node> wildCoin;

private:
	// The numbers of collected wilds from which on the bowl is half full, and nearly full.
	static constexpr int JBPEmptyLimit = 3, JBPHalfLimit = 45;
	enum Fill { EMPTY, HALF_FULL, NEARLY_FULL };
	// How full the collected wilds have made the bowl.
	static Fill FillLevel();
	// The bowl rests, or takes coins, each as full as it is.
	void PlayJuBaoPenNormalAnim();
	void PlayJuBaoPenAddAnim();
	Routine PlayFlyCoinEffect(std::vector<Vec3> wilds);
	void FlyCoinFrom(Vec3 wild);
	Routine Overflow();

	// The height of the coins in a full bowl.
	float brim = 0;
	// STOP ends the overflow.
	SkippableShow show;
};
}
