#pragma once

#include "engine/scene/Time.h"
#include "engine/ui/Touch.h"

namespace Rivu {
// Sparks at each touch, except on the fish table, which answers with a shot.
class UITouchEffect : public Component {
public:
	static void MarkTakenByTable() { takenPressTime = Time::Now(); }
	// Whether the table has taken the press of this moment.
	static bool colliderTouched() { return takenPressTime == Time::Now(); }

	void OnLateFrame() override;

private:
	static inline std::optional<Time::Moment> takenPressTime;
};
}

namespace NS_SLOTS {
// Sparks at each touch at the machines, where there are no fish.
class UITouchEffect : public Component {
public:
	void OnFrame() override;
};
}
