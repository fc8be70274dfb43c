#pragma once

#include "client/ui/tips/TimedNotice.h"

namespace Rivu {
// A notice that is a short text.
class TextNotice : public TimedNotice {
public:
	// The notice disappears once the message is no longer true.
	void Show(const Text &message, std::function<bool()> isMessageTrue);
	void OnFrame() override;

	Ref<LabelBase> text;

private:
	std::function<bool()> isStillTrue;
};
}
