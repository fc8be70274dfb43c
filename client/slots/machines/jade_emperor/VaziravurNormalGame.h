// The reels of Jade Emperor, with smiling wilds. In free games the three reels in the middle are one.
#pragma once

#include "VaziravurEffects.h"
#include "client/slots/games/ReelGame.h"
#include "client/slots/games/SlotsRollConfig.h"

namespace NS_VAZIRAVUR {
// The reels of the three games, as templates name them.
class VaziravurBaseColumn : public SlotsController {};
class VaziravurNormalColumn : public VaziravurBaseColumn {};
class VaziravurFreeColumn : public VaziravurBaseColumn {};
class VaziravurBonusColumn : public VaziravurBaseColumn {};
class VaziravurRollConfig : public SlotsRollConfig {};

// The reels of the normal game.
class VaziravurNormalGame : public ReelGame {
public:
	Routine ShowAfterStop() override;
	void OnShowGetBonusGameEffect();

	Ref<VaziravurRewardAnimMgr> smiles;

protected:
	void OnColumnBounce(int column) override;
};

// The free games, whose middle is one large reel.
class VaziravurFreeGame : public VaziravurNormalGame {
public:
	void OnCreate() override;
	void OnFrame() override;
	void OnStartSpin() override;
	void OnStopSpin() override;
	void SetupResult() override;
	void StopWithoutResult() override;
	Routine ShowAfterStop() override;

	Ref<SlotsController> bigReel;

private:
	void OnColumnBounce(int column) override;
	void OnBigSymbolUpdate(SymbolInfo info);
	void OnBigBounce(int);
};
}
