#pragma once

#include "engine/scene/Component.h"

namespace NS_SLOTS {
// The canvas of a machine's scene: loads the frames that all machines share.
class SlotsGameUI : public Component {
public:
	static constexpr const char *SCENE_SLOTS_GAME = "slots_game";

	void OnCreate() override;

	// The parents of the frames.
	Ref<Node> sides, top, bottom;
	// The parent of the light below a finger.
	Ref<Node> effect;
};
}
