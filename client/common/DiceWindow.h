#pragma once

#include "DiceCup.h"
#include "PendingRequest.h"
#include "PrizeSumWindow.h"

namespace Rivu {
// Dice are thrown for coins: the player taps, the cup is shaken until the server has answered, the dice come to rest on its
// faces, and the sum is told. A refusal, or silence, gives the cup back.
class DiceWindow : public PrizeSumWindow {
public:
	void OnStart() override;
	void OnBtnYaoShai();
	void OnLanded() { TellSum(); }

	Ref<DiceCup> throwing;
	Ref<Node> btn_yaoshai;

protected:
	virtual void Ask() = 0;
	// He may throw now, unless he has.
	void Ready() { btn_yaoshai->SetActive(!isShaken && !isThrown); }
	// The answer; one that comes twice counts once.
	void Thrown(const std::vector<int32_t> &faces, const Rewards &paid, const std::vector<Line> &lines);
	// It says no.
	void GiveUp();
	bool IsThrown() const { return isThrown; }

private:
	Routine Throw();

	PendingRequest answer;
	bool isShaken = false, isThrown = false;
};
}
