#pragma once

#include "Component.h"

namespace Rivu {
// The contest's cup: the player's place, and how far the next reward is. It stands in the lobby, at tables and at machines.
class Competitionbtn : public Component {
public:
	void OnStart() override;
	void Refresh(Args);
	void OnBtn();
	void OnGetReward();
	// A fish, or a spin, has dropped something: it flies here.
	void showDrop(Args args);
	void flyOnPos(Args args);

	Ref<Label> rankInfo, sliderObjText;
	Ref<Image> sliderObj;
	Ref<Node> rankTag, progressObj, goldFrame;
	Ref<Animator> cupAni, numAnimator;
	// How many have just come.
	Ref<Label> cntObj;
};
}
