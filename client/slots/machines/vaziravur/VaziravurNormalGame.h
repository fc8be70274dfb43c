// The reels, on which wilds that stand above each other smile. In free games the three in the middle are one.
#pragma once

#include "LineEffectMgr.h"
#include "ReelGame.h"
#include "SlotsRollConfig.h"
#include "VaziravurModel.h"

namespace NS_VAZIRAVUR {
class VaziravurBaseColumn : public SlotsController {};
class VaziravurNormalColumn : public VaziravurBaseColumn {};
class VaziravurFreeColumn : public VaziravurBaseColumn {};
class VaziravurBonusColumn : public VaziravurBaseColumn {};
class VaziravurRollConfig : public SlotsRollConfig {};

// Wilds that stand above each other become one, who smiles until the next spin.
class VaziravurRewardAnimMgr : public Component {
public:
	// How many seconds the rest waits for it.
	float RunSmileEffect(const std::vector<VaziravurModel::Smile> &all, const SlotsController &reels);
	void OnStartSpin(Args);

	// One a reel, with a picture for two wilds and one for three.
	List<Ref<Node>> smiles;

private:
	// The wilds themselves are larger than his picture.
	std::vector<Ref<Node>> covered;
};

class VaziravurNormalGame : public ReelGame {
public:
	float ShowAfterStop() override;
	void OnShowGetBonusGameEffect(Args);

	Ref<VaziravurRewardAnimMgr> smiles;

protected:
	void OnColumnBounce(int column) override;
};

class VaziravurFreeGame : public VaziravurNormalGame {
public:
	void OnCreate() override;
	void OnFrame() override;
	void OnStartSpin(Args args) override;
	void OnStopSpin(Args args) override;
	void SetupResult() override;
	void StopWithoutResult() override;
	float ShowAfterStop() override;

	Ref<SlotsController> bigReel;

private:
	void OnColumnBounce(int column) override;
	void OnBigSymbolUpdate(SymbolInfo info);
	void OnBigBounce(int);
	Routine WaitForBigReel();
};

// Where the middle is one symbol, it wins as a whole.
class VaziravurRewardLineMgr : public LineEffectMgr {
public:
	void HideWinEffect() override;
	void Celebrate(MachineModel &model, const std::function<bool(int code, int column)> &isShown) override;

	Ref<Node> bigRim;
	Ref<SlotsController> bigReel;

private:
	void ShowCells(MachineModel &model, const Cells &marked) override;
};
}
