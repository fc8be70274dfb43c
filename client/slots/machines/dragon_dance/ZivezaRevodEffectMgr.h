// Win effects of Dragon Dance. Paylines run behind the winning symbols, whose cells have a golden frame.
#pragma once

#include "client/slots/lines/LineEffectMgr.h"

namespace NS_DRAGON_DANCE {
using namespace NS_SLOTS;

// A cell of the reels.
class ZivezaRevodNormalSymbol : public ReelSymbol {
public:
	// A skeleton replaces the symbol while it wins.
	void PlayWinAnimation() { node->SetActive(false); }
	void StopWinAnimation() { node->SetActive(true); }
};

// The paylines and the frames.
class ZivezaRevodEffectMgr : public LineEffectMgr {
public:
	void Create(Ref<SlotsController> controller) override;
	void ShowWins(MachineModel &model, const std::vector<MachineModel::Win> &lines) override;
	void HideWinEffect() override;

	Ref<Node> frame;

protected:
	void ShowCells(MachineModel &model, const Marks &marked) override;

private:
	Copies frames;
};
}
