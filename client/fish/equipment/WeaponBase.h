#pragma once

#include "Component.h"

namespace Rivu {
// A cannon as windows show it: large, and alone.
class WeaponBase : public Component {
public:
	// None for a skin that nobody has drawn.
	static Ref<WeaponBase> Load(Ref<Node> parent, int cannonId);
	// Then the one that everybody has.
	static Ref<WeaponBase> LoadAny(Ref<Node> parent, int cannonId);
	void OnStart() override;

	int cannonId = 0;
};
}
