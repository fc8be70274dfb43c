#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// The pinball's page in the activities window.
class BallinkoPage : public Component {
public:
	void OnEnable() override { ShowButtons(); }
	void ShowButtons();
	void OnBtnPlay();
	void OnBtnGolden();

	Ref<Node> btnPlay, played;
};
}
