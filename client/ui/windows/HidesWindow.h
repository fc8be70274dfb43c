#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Hides the window that was open before, as long as this one is open: for a page that belongs to it, such as its rules.
class HidesWindow : public Component {
public:
	void OnCreate() override;
	void OnDestroy() override;

private:
	Ref<CanvasGroup> hidden;
};
}
