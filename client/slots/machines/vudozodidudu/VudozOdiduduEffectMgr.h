// Every fruit wins in its own way, and what does not win stands in the dark.
#pragma once

#include "WaysEffectMgr.h"

namespace NS_SLOTS {
class VudozOdiduduEffectMgr : public WaysEffectMgr {
public:
	void HideWinEffect() override;
	void Celebrate(MachineModel &model, const std::function<bool(int code, int column)> &isShown) override;
	// Those that stand already, while the last reel turns.
	void ShowStars(MachineModel &model);

	Ref<Node> mask;

private:
	Spine SpineFor(int code) const override;
	void ShowCells(MachineModel &model, const Cells &marked) override;
};
}
