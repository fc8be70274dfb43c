// Winning creatures swim, and winning dragons show their multiplier.
#pragma once

#include "WaysEffectMgr.h"

namespace NS_SLOTS {
class DuduvidUvudovaEffectMgr : public WaysEffectMgr {
public:
	void HideWinEffect() override;

private:
	Spine SpineFor(int code) const override;
	void ShowCells(MachineModel &model, const Cells &marked) override;

	Copies multiples;
};
}
