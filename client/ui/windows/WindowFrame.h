// The frame of a window, with its title, its cross and whoever sits on its corner.
#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Below another window only the frame itself is seen: most windows of a family look alike, and everything would appear twice.
class WindowFrame : public Component {
public:
	// Popups have opened or closed: shows what each window has on its frame, unless another one lies over it.
	static void Update(const SharedList<Ref<Node>> &popups);
	// A window that is hidden shows all of it when it comes back.
	void OnDisable() override { ShowTitleBar(); }

private:
	// Hides the title, the cross, the figure, and what else stands on the title bar.
	void HideTitleBar();
	void Hide(Ref<Node> part);
	void ShowTitleBar();

	std::vector<Ref<CanvasGroup>> hidden;
};
}
