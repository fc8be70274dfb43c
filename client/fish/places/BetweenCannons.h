#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// What hangs between the upper cannons is larger where these stand further apart: on a phone, whose screen is small.
class BetweenCannons : public Component {
public:
	void OnLayout() override;

	static float Scale();
};
}
