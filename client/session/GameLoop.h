#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Runs in every frame what all scenes share.
class GameLoop : public Component {
public:
	void OnFrame() override;
};
}
