#pragma once

#include "client/slots/games/WinEffects.h"

namespace NS_SLOTS {
// Win effects of Moon Rabbit: the hare hops, the teapot pours, letters ride on clouds.
class ZavovizivavEffectMgr : public WinEffects {
public:
	void ShowWins(MachineModel &model, const std::vector<MachineModel::Win> &wins) override;
	void HideWinEffect() override;

	// Darkens the cells that win nothing in free games, whose high reels have many that win.
	Ref<Node> shade;

private:
	SpineTemplate SpineFor(int code) const override;
};
}
