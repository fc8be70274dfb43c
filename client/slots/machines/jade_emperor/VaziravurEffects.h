// What Jade Emperor shows over its reels: the smile of its wilds, and the win of the big symbol.
#pragma once

#include "VaziravurModel.h"
#include "client/slots/lines/LineEffectMgr.h"

namespace NS_VAZIRAVUR {
// Replaces wilds above each other with one smiling picture until the next spin.
class VaziravurRewardAnimMgr : public Component {
public:
	// Returns how many seconds the smile takes.
	float RunSmileEffect(const std::vector<VaziravurModel::Smile> &found, const SlotsController &reels);
	void OnStartSpin();

	// One node per reel, with a picture for two wilds and one for three.
	SharedList<Ref<Node>> pictures;

private:
	// The wilds behind the smiling pictures, hidden because they are larger.
	std::vector<Ref<Node>> covered;
};

// The big symbol in the middle wins as a whole.
class VaziravurRewardLineMgr : public LineEffectMgr {
public:
	void HideWinEffect() override;
	void Celebrate(MachineModel &model, const std::function<bool(int code, int column)> &isShown) override;

	Ref<Node> bigRim;
	Ref<SlotsController> bigReel;

private:
	void ShowCells(MachineModel &model, const Marks &marked) override;
};
}
