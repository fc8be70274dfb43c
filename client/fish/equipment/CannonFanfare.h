#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Stars and a fountain of coins over the player's seat, for a better cannon.
class CannonFanfare : public Component {
public:
	void Play();

private:
	void StartCoinFountain();

	Ref<Node> stars, fountain;
};
}
