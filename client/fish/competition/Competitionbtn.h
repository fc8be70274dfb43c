#pragma once

#include "Component.h"

namespace Rivu {
// The contest's cup: the player's place, and how far the next reward is. It stands in the lobby, at tables and at machines.
class Competitionbtn : public Component {
public:
	void OnStart() override { Refresh({}); }
	void Refresh(Args);
	void OnBtn();
	void OnGetReward();

	Ref<Label> rankInfo, sliderObjText;
	Ref<Image> sliderObj;
	Ref<Node> progressObj, goldFrame;
};
}
