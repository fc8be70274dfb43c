#pragma once

#include "engine/scene/Component.h"

// The sound of the button on the same node.
class UISound : public Component {
public:
	void OnStart() override;
	void OnClick();

	Text SoundName = "ui_click";
};
