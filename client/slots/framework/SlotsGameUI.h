#pragma once

#include "Component.h"

namespace NS_SLOTS {
// The canvas of a machine's scene: loads the frames that all machines share.
class SlotsGameUI : public Component {
public:
	static constexpr const char *SCENE_SLOTS_GAME = "slots_game";

	void OnCreate() override;

	// Where the frames go.
	Ref<Node> sides, top, bottom, effect;
};

// Covers the machine while a win is counted. A tap skips to the end.
class SlotsGameMask : public Component {
public:
	void OnBtnScreen();

private:
	bool isClicked = false;
};
}
