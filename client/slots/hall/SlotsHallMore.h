#pragma once

#include "engine/scene/Component.h"

namespace NS_SLOTS {
// The board behind the menu button. It closes by itself.
class SlotsHallMore : public Component {
public:
	void OnStart() override;
	void OnBtnMore();
	void OnBtnSettings() { Open("slots_settings", "Settings"); }
	void OnBtnRule() { Open("slots_common_game_rule", "Rule"); }

	Ref<Node> boardGame, boardHall;
	// The animator of this scene's board.
	Ref<Animator> anim;

private:
	void Open(const Text &bundle, const Text &window);
	void HideBoard();
	// The board is open: it is going to close.
	bool isShowBorad() const { return IsPending(&SlotsHallMore::HideBoard); }
};
}
