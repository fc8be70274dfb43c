// The reels of Jade Emperor, with smiling wilds. In free games the three reels in the middle are one.
#pragma once

#include "VaziravurModel.h"
#include "client/slots/games/ReelGame.h"
#include "client/slots/games/SlotsRollConfig.h"
#include "client/slots/lines/LineEffectMgr.h"

namespace NS_VAZIRAVUR {
// The reels of the three games, as templates name them.
class VaziravurBaseColumn : public SlotsController {};
class VaziravurNormalColumn : public VaziravurBaseColumn {};
class VaziravurFreeColumn : public VaziravurBaseColumn {};
class VaziravurBonusColumn : public VaziravurBaseColumn {};
class VaziravurRollConfig : public SlotsRollConfig {};

// Replaces wilds above each other with one smiling picture until the next spin.
class VaziravurRewardAnimMgr : public Component {
public:
	// Returns how many seconds the smile takes.
	float RunSmileEffect(const std::vector<VaziravurModel::Smile> &found, const SlotsController &reels);
	void OnStartSpin(Args);

	// One node per reel, with a picture for two wilds and one for three.
	List<Ref<Node>> pictures;

private:
	// The wilds behind the smiling pictures, hidden because they are larger.
	std::vector<Ref<Node>> covered;
};

// The reels of the normal game.
class VaziravurNormalGame : public ReelGame {
public:
	Routine ShowAfterStop() override;
	void OnShowGetBonusGameEffect(Args);

	Ref<VaziravurRewardAnimMgr> smiles;

protected:
	void OnColumnBounce(int column) override;
};

// The free games, whose middle is one large reel.
class VaziravurFreeGame : public VaziravurNormalGame {
public:
	void OnCreate() override;
	void OnFrame() override;
	void OnStartSpin(Args args) override;
	void OnStopSpin(Args args) override;
	void SetupResult() override;
	void StopWithoutResult() override;
	Routine ShowAfterStop() override;

	Ref<SlotsController> bigReel;

private:
	void OnColumnBounce(int column) override;
	void OnBigSymbolUpdate(SymbolInfo info);
	void OnBigBounce(int);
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
