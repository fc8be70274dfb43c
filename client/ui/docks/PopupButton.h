#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// A button that opens a window.
class PopupButton : public Component {
public:
	void OnClick();
	// Without a view the button shows a "coming soon" toast.
	Text bundle, view;
};
}
