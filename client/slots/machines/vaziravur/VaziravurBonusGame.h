// Fifteen reels that hold their coins. Out of free games the great symbol in the middle stays, and the six beside it turn.
#pragma once

#include "HoldGame.h"
#include "SlotsEffect.h"
#include "VaziravurSymbol.h"

namespace NS_VAZIRAVUR {
// Above the reels: how many spins are left, and in the end what the coins are worth. A bolt brings it from each of them.
class VaziravurBonusAnim : public Component {
public:
	void OnBonusFrameEffect(Args);
	void Strike(Ref<Node> coin);

	Ref<Node> title_remaining, title_complete;
	Ref<LightningEffect> lightning;
};

class VaziravurBonusGame : public HoldGame {
public:
	void OnCreate() override;
	void OnBonusFrameEffect(Args);
	void OnBonusLightningEffect(Args) { Run(&VaziravurBonusGame::PayOut); }

	Ref<VaziravurBonusAnim> anim;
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

	// Whose coin is the great one.
	static constexpr int CENTRE = 7;
};
}
