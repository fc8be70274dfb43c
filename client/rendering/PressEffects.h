// Reactions to a touch, besides those of buttons.
#pragma once

#include "client/core/Owned.h"
#include "engine/ui/Touch.h"

namespace Rivu {
// Sparks at each touch, except on the fish table, which answers with a shot.
class UITouchEffect : public Component {
public:
	// The table has taken this press.
	static void MarkTakenByTable() { colliderTouched = true; }
	static inline Owned<bool, UITouchEffect> colliderTouched = false;

	void OnStart() override;
	void OnFrame() override;
	void OnLateFrame() override;

private:
	bool mouseButtonDown = false;
	Ref<ParticleSystem> particle;
	Ref<Node> rt;
};
}

namespace NS_SLOTS {
// Sparks at each touch at the machines, where there are no fish.
class UITouchEffect : public Component {
public:
	void OnFrame() override;
};
}
