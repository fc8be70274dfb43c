#pragma once

#include "Component.h"

namespace Rivu {
// On a page that is seen on the way: reads the views that follow and paints their pictures, a little in each frame, so that the
// next scene begins without a pause.
class ViewPreloader : public Component {
public:
	// The bundle and the name of each template.
	static void Begin(Ref<Node> page, std::vector<std::pair<Text, Text>> views);
	void OnFrame() override;

private:
	bool TakeNext();

	std::vector<std::pair<Text, Text>> views;
	// By name, and how wide they are shown.
	std::vector<std::pair<Text, float>> pictures;
};
}
