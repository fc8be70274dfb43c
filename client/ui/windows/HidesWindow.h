// A page that belongs to another window, such as its rules, is seen in its place.
#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Hides the window that was open before, as long as this one is open.
class HidesWindow : public Component {
public:
	void OnCreate() override;
	void OnDestroy() override;

private:
	Ref<CanvasGroup> hidden;
};
}
