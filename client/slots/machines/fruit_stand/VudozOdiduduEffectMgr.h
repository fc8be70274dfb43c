#pragma once

#include "client/slots/ways/WaysEffectMgr.h"

namespace NS_SLOTS {
// Win effects of Fruit Stand. Each symbol has its own animation, and all others become dark.
class VudozOdiduduEffectMgr : public WaysEffectMgr {
public:
	void HideWinEffect() override;
	void Celebrate(MachineModel &model, const std::function<bool(int code, int column)> &isShown) override;
	// Highlights the stars that have landed while the last reel turns.
	void ShowStars(MachineModel &model);

	Ref<Node> mask;

private:
	SpineTemplate SpineFor(int code) const override;
	void ShowCells(MachineModel &model, const Marks &marked) override;
};
}
