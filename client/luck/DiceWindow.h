#pragma once

#include "DiceCup.h"
#include "PrizeSumWindow.h"
#include "client/net/PendingRequest.h"

namespace Rivu {
// A throw of dice for coins: the player taps, the cup shakes until the server answers, the dice show the faces of the
// answer, and the sum is counted. After a refusal or a timeout the player can throw again.
class DiceWindow : public PrizeSumWindow {
public:
	void OnStart() override;
	void OnBtnYaoShai() { Throw(); }
	void OnLanded() { CountUpLines(); }

	Ref<DiceCup> cup;
	// The button that throws the dice.
	Ref<Node> btn_yaoshai;

protected:
	void Throw();
	// The cup shakes: requests the faces, or passes them to ShowResult at once.
	virtual void OnShake() = 0;
	// Shows the button, unless the dice have been thrown.
	void UpdateButton() { btn_yaoshai->SetActive(state == READY); }
	// Call this with the answer. A repeated answer is ignored.
	void ShowResult(const std::vector<int> &faces, const Rewards &paid, const std::vector<Line> &lines);
	// Call this when the server refuses.
	void GiveUp();
	bool HasResult() const { return state == THROWN; }

private:
	enum State { READY, SHAKING, THROWN };

	Routine RequestThrow();

	PendingRequest throwRequest;
	State state = READY;
};
}
