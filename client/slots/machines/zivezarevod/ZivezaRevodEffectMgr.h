// What wins on the dragons' reels. The lines run behind the symbols, which stand free before them; a frame in its line's
// colour is only round the cells of a single one.
#pragma once

#include "LineEffectMgr.h"

namespace NS_DRAGON_DANCE {
using namespace NS_SLOTS;

class ZivezaRevodNormalSymbol : public ReelSymbol {
public:
	// A skeleton stands in its place meanwhile.
	void PlayWinAnimation() { node->SetActive(false); }
	void StopWinAnimation() { node->SetActive(true); }
};

class ZivezaRevodEffectMgr : public LineEffectMgr {
public:
	void Create(Ref<SlotsController> reels) override;
	void ShowWins(MachineModel &model, const std::vector<MachineModel::Win> &lines) override;
	void HideWinEffect() override;

	Ref<Node> frame;

protected:
	void ShowCells(MachineModel &model, const Cells &marked) override;

private:
	Copies frames;
};
}
