#pragma once

#include "Component.h"

// The sound of the button on the same node.
class UISound : public Component {
public:
	void OnStart() override;
	void OnClick();

	Text SoundName = "ui_click";
};
