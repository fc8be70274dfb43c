// Whatever wins comes to life: the creatures swim, and a dragon shows what it multiplies.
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
