#pragma once

#include "engine/anim/Animator.h"
#include "engine/scene/Component.h"

namespace Rivu {
// A card on its way from a fish to the seat.
class XiaoGeiMuCardDrop : public Component {
public:
	void ShowCardDrop(Vec2 at, int newSeatId);
	void OnFrame() override;

	Ref<Animator> cardAni;

private:
	void ShowCardRotate();
	void Land();

	int seatId = 0;
};
}
