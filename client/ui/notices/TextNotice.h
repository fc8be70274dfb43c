#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// A toast in the place WORDS.
class TextNotice : public Component {
public:
	void ShowText(const Text &message);
	void OnFrame() override;

	// The toast disappears once this is false.
	std::function<bool()> isStillTrue;
	Ref<LabelBase> text;
	float seconds = 4;
};
}
