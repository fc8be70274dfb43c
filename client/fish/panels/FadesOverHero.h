#pragma once

#include "Component.h"

namespace Rivu {
// For panels at a fixed place: they fade while the hero of the player's own show is below them.
class FadesOverHero : public Component {
public:
	void OnStart() override;
	void OnFrame() override;

	// The panel's middle, from this node, and its size.
	Vec2 at, size;

private:
	void LookForHero();
	bool IsOverHero() const;

	// When the hero was last seen below the panel.
	double lastOverTime = Time::NEVER;
};
}
