#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// The place of an announcement in the middle of the table. Sums keep clear of it, and it goes when the player's own ones need the room, or
// a boss comes there.
class AnnouncementPlace : public Component {
public:
	void OnStart() override;
	void OnFrame() override;

	// The middle and the size, on the screen.
	Vec2 at, size;

private:
	bool isLeaving = false;
};
}
