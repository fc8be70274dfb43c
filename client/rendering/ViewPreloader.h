#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Loads the views of the next scene and paints their pictures while the player sees a page between the scenes: a little in each
// frame, so that the next scene begins without a pause.
class ViewPreloader : public Component {
public:
	// A view's template.
	struct ViewName {
		Text bundleName, templateName;
	};

	static void Begin(Ref<Node> page, std::vector<ViewName> views);
	void OnFrame() override;

private:
	// Loads a view or paints a picture. False when nothing is left to do.
	bool DoNextStep();
	void LoadView();
	void PaintPicture();

	struct ShownPicture {
		Text name;
		float width;
	};

	std::vector<ViewName> views;
	std::vector<ShownPicture> pictures;
};
}
