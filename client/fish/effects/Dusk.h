#pragma once

#include "Component.h"

namespace Rivu {
// On whatever darkens the table.
class Dusk : public Component {
public:
	void OnEnable() override { ++count; }
	void OnDisable() override { --count; }

	static inline int count = 0;
};

// What stands around the table shines less for as long.
class DuskFade : public Component {
public:
	void OnFrame() override;
};
}
