#pragma once

#include "client/slots/ways/WaysEffectMgr.h"

namespace NS_SLOTS {
// Win effects of Dragon Tide. Creatures swim, and winning dragons show their multiplier.
class DuduvidUvudovaEffectMgr : public WaysEffectMgr {
public:
	void HideWinEffect() override;

private:
	SpineTemplate SpineFor(int code) const override;
	void ShowCells(MachineModel &model, const Marks &marked) override;

	Copies multiples;
};
}
