// What was in a pig. That of a wide one rolls until it is there, once the player has tapped it.
#pragma once

#include "PiggybankModel.h"
#include "SlotsController.h"

namespace NS_PIGGYBANK {
// An amount, or the badge of a jackpot.
class PiggybankRewardCell : public Component {
public:
	void UpdateUI(const Text &multiple);

	Ref<Lettering> goldTxt;
	List<Ref<Node>> badges;
};

class PiggybankRewardView : public Component {
public:
	void Show(const Text &multiple, int width, int height);
	void OnFrame() override;
	void OnClickBtn();
	bool IsDone() const { return state == SHOWN; }
	// The player does not want to wait.
	void Finish();

	Ref<SlotsController> reel;
	Ref<Button> btn;

private:
	void OnSymbolUpdate(SymbolInfo info);
	void OnPrizeStopped();

	enum { CLOSED, ROLLING, SHOWN } state = SHOWN;
	Text bonus_multiple;
	std::vector<Text> pool;
	float time = 0;
	bool isHurrying = false;
};
}
