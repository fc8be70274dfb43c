#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// A button that claims all gifts with one tap and shows them in one window. Visible while a gift is due.
class ClaimAllButton : public Component {
public:
	void OnStart() override { ShowButton(); }
	void OnFrame() override;
	void OnBtnCollect();
	void ShowButton();

	Ref<Node> button;

private:
	bool IsClaiming() const { return bool(gathering); }

	// Keeps the rewards back until all answers have come.
	Ref<Node> gathering;
	// When gifts were last claimed, in game time.
	double claimTime = 0;
};
}
