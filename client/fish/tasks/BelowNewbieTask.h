#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Moves the events of the whole table, and the news, below the banner of a newcomer's task.
class BelowNewbieTask : public Component {
public:
	void OnStart() override { home = node->localPos.y; }
	void OnFrame() override;

	// How far the banners move down.
	float down = 80;
	// How large the banners are there.
	float scale = 0.8f;
	// Whether these are the news, which only move when there is an event or an arrow, too.
	bool isNews = false;

private:
	// The height without a banner above.
	float home = 0;
};
}
