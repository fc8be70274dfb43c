#pragma once

#include "Component.h"

// The sound of the button that it stands beside.
class UISound : public Component {
public:
	void OnStart() override;
	void OnClick();

	Text SoundName = "ui_click";
};
