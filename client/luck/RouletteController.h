#pragma once

#include "SlotsRotateController.h"

namespace Rivu {
// A wheel with sixteen segments. Each segment that passes pushes the pointer.
class RouletteController : public NS_SLOTS::SlotsRotateController {
public:
	void OnFrame() override;
	void OnStartRotate(int index);

	Ref<Node> needleTran;

private:
	static constexpr float angleInterval = 22.5f;
	float pointerAngle = 0;
};
}
