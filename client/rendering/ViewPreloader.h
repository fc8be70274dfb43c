#pragma once

#include "Component.h"

namespace Rivu {
// Loads the views of the next scene and paints their pictures while the player sees a page between the scenes: a little in each
// frame, so that the next scene begins without a pause.
class ViewPreloader : public Component {
public:
	// Each view is the bundle and the name of its template.
	static void Begin(Ref<Node> page, std::vector<std::pair<Text, Text>> views);
	void OnFrame() override;

private:
	bool LoadNext();

	std::vector<std::pair<Text, Text>> views;
	// Names of the pictures, and the widths at which they are shown.
	std::vector<std::pair<Text, float>> pictures;
};
}
