#pragma once

#include "Component.h"

namespace NS_SLOTS {
// The canvas of a machine's scene: brings the frames that all machines have.
class SlotsGameUI : public Component {
public:
	static constexpr const char *SCENE_SLOTS_GAME = "slots_game";

	void OnCreate() override;

	Ref<Node> sides, top, bottom, effect;
};

// Lies over everything while a win is counted; a tap goes to its end.
class SlotsGameMask : public Component {
public:
	void OnBtnScreen();

private:
	bool isClicked = false;
};
}
