#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Moves the events of the whole table, and the news, below the banner of a newcomer's task.
class BelowNewbieTask : public Component {
public:
	void OnStart() override { home = node->localPos.y; }
	void OnFrame() override;

	// Whether these are the news, which keep their size and hang below all banners.
	bool isNews = false;

private:
	// The height without a banner above.
	float home = 0;
};
}
