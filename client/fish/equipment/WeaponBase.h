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

	int cannonId = 0;
};
}
