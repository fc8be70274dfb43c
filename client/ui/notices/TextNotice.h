#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// A notice that is a short text.
class TextNotice : public Component {
public:
	// The notice disappears once the message is no longer true.
	void Show(const Text &message, std::function<bool()> isMessageTrue);
	// One that was hidden is read anew.
	void OnEnable() override { shownSeconds = 0; }
	void OnFrame() override;

	Ref<LabelBase> text;
	float seconds = 3;

private:
	float shownSeconds = 0;
	std::function<bool()> isStillTrue;
};
}
