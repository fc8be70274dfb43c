#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// A cannon on display in a window.
class WeaponBase : public Component {
public:
	// nullptr for a skin without artwork.
	static Ref<WeaponBase> Load(Ref<Node> parent, int cannonId);
	// Falls back to the basic cannon.
	static Ref<WeaponBase> LoadOrBasic(Ref<Node> parent, int cannonId);
	void OnStart() override;
	// Hides the cannon's own wings, so that others can be tried on.
	void TakeOffWings();

	int cannonId = 0;
	// The picture of the cannon without wings of its own. Empty for one that has none.
	Text bare;
};
}
