// What was in a pig. That of a wide one rolls until it is there, once the player has tapped it.
#pragma once

#include "PiggybankModel.h"
#include "SlotsController.h"

namespace NS_PIGGYBANK {
// A bar of gold with an amount, or that of a jackpot.
class PiggybankRewardCell : public Component {
public:
	void UpdateUI(const Text &multiple);

	Ref<Lettering> goldTxt;
	// Each named like its jackpot; the first is for amounts.
	List<Ref<Node>> bars;
};

class PiggybankRewardView : public Component {
public:
	void OnCreate() override;
	void OnFrame() override;
	void OnClickBtn();
	bool IsDone() const { return state == SHOWN; }
	// The player does not want to wait.
	void Finish();

	// The prize, and how many cells the pig had that it was in.
	Text bonus_multiple;
	int w = 2, h = 2;
	Ref<SlotsController> reel;
	// What hides the reel, with the button on it.
	Ref<Node> closed;

private:
	void OnSymbolUpdate(SymbolInfo info);
	void OnPrizeStopped();

	enum { CLOSED, ROLLING, SHOWN } state = CLOSED;
	std::vector<Text> pool;
	float time = 0;
	bool isHurrying = false;
};
}
