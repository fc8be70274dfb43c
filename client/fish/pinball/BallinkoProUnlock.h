#pragma once

#include "BallinkoBall.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// Sells golden balls for coupons. Prizes filled in the free game keep their hits.
class BallinkoProUnlock : public WindowBase {
public:
	void OnStart() override;
	void OnBtnOK();
	void OnBtnCancel();

	Ref<Image> reward1, reward2;
	// `best` is the most that the player can win.
	Ref<Label> price, best;
	// Marks the prizes that keep their hits.
	Ref<Node> tip1, tip2;
	Ref<BallinkoBall> ballinkoBall1, ballinkoBall2, ballinkoBall3;
};
}
