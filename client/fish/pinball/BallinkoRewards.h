// What a pinball game has won.
#pragma once

#include "client/ui/widgets/CountUpLabel.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// The winnings since the player came to the game, shown after the last ball. They are already credited.
class BallinkoReward : public WindowBase {
public:
	void OnStart() override;
	void OnBtnReceive() { Confirm(); }

	Ref<CountUpLabel> textChip;
	// Coins that spring up around a large win.
	Ref<Node> hill;

protected:
	void OnHide() override;
	void Confirm();
};

// Shows the coins, and the two prizes that hits have filled up.
class BallinkoProReward : public BallinkoReward {
public:
	void OnStart() override;
	void OnBtnOK() { Confirm(); }

	// The cell, picture and count of each of the two prizes.
	Ref<Node> re1, re2;
	Ref<Image> reward1, reward2;
	Ref<Label> num1, num2;
};
}
