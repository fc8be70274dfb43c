#pragma once

#include "Countdown.h"

namespace Rivu {
// Coins for nothing: some whenever a time has run out, more by a die and by a wheel after some of these.
class FreeCoinMain : public Component {
public:
	void OnStart() override;
	void OnInfo(Args);
	void OnReward(Args);
	void OnClickGetReward(int type);
	void Release() { isAsking = false; }
	void Ask();

	Ref<Countdown> money;
	Ref<Label> gain;
	Ref<Node> btnMoney, btnDice, btnWheel;
	// One lights up for each time.
	List<Ref<Node>> diceMarks, wheelMarks;

private:
	bool isAsking = false;
};
}
