// Fifteen reels that hold their coins. Out of free games the great symbol in the middle stays, and the six beside it turn.
#pragma once

#include "HoldGame.h"
#include "SlotsEffect.h"
#include "VaziravurSymbol.h"

namespace NS_VAZIRAVUR {
class VaziravurBonusColumn : public SlotsController {};

class VaziravurBonusGame : public HoldGame {
public:
	void OnCreate() override;
	void OnBonusFrameEffect(Args);
	void OnBonusLightningEffect(Args) { Run(&VaziravurBonusGame::PayCoins); }

	// Above the reels: how many spins are left, then the sum.
	Ref<Node> Remain, Score;
	Ref<LightningEffect> bolt;
	Ref<VaziravurBigSymbol> bigSymbol;

private:
	bool IsInBlock(int reel) const { return Model().IsBonusFromFree() && Column(reel) > 0 && Column(reel) < 4; }
	bool IsHeld(int reel) const override;
	MachineModel::View Landed(int reel) override { return WithoutGate(HoldGame::Landed(reel)); }
	MachineModel::View Passing(int reel) override { return WithoutGate(HoldGame::Passing(reel)); }
	// It would bring nothing here.
	static MachineModel::View WithoutGate(MachineModel::View view);
	void OnCatch(int reel) override;
	int64_t Worth(int reel) override;
	void Strike(int reel, float seconds) override;
	Ref<ReelSymbol> Coin(int reel) const;
	Routine PayCoins();

	// Whose coin is the great one.
	static constexpr int CENTRE = 7;
};
}
