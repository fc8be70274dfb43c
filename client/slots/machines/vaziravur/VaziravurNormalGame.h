// The reels, on which wilds that stand above each other smile. In free games the three in the middle are one.
#pragma once

#include "LineEffectMgr.h"
#include "ReelGame.h"
#include "SlotsGameTypes.h"

namespace NS_VAZIRAVUR {
using namespace NS_SLOTS;

class VaziravurNormalColumn : public SlotsController {};
class VaziravurFreeColumn : public SlotsController {};

class VaziravurNormalGame : public ReelGame {
public:
	void OnStartSpin(Args args) override;
	float ShowAfterStop() override;
	void OnShowGetBonusGameEffect(Args);

	// One a reel, with a picture for two wilds and one for three.
	List<Ref<Node>> smiles;

protected:
	void OnColumnBounce(int column) override;

private:
	void HideSmiles();

	int coinReels = 0;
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

	Ref<Node> bigRim;
	Ref<SlotsController> bigReel;

private:
	void ShowCells(MachineModel &model, const Cells &marked) override;
};
}
