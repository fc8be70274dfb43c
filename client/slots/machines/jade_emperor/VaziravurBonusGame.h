// Jade Emperor's fifteen reels that hold their coins. If won in free games, the big symbol stays and the six outer reels turn.
#pragma once

#include "VaziravurModel.h"
#include "VaziravurSymbol.h"
#include "client/slots/framework/MachineEffects.h"
#include "client/slots/games/HoldGame.h"

namespace NS_VAZIRAVUR {
// Shows the spins left above the reels, and at the end the worth of the coins, with a bolt from each coin.
class VaziravurBonusAnim : public Component {
public:
	void OnBonusFrameEffect();
	void Strike(Ref<Node> coin);

	Ref<Node> title_remaining, title_complete;
	Ref<LightningEffect> lightning;
};

// The game with its reels, up to the payout.
class VaziravurBonusGame : public HoldGame {
public:
	void OnCreate() override;
	void OnBonusFrameEffect();
	void OnBonusLightningEffect() { Run(&VaziravurBonusGame::PayOut); }

	Ref<VaziravurBonusAnim> anim;
	Ref<VaziravurBigSymbol> bigSymbol;

private:
	bool IsUnderBigSymbol(int cell) const { return Model().IsBonusFromFree() && VaziravurModel::IsUnderBigSymbol(Column(cell)); }
	bool IsHeld(int cell) const override;
	MachineModel::CellView ResultView(int cell) override { return WithoutGate(HoldGame::ResultView(cell)); }
	MachineModel::CellView RollingView(int cell) override { return WithoutGate(HoldGame::RollingView(cell)); }
	// A gate would win nothing in this game.
	static MachineModel::CellView WithoutGate(MachineModel::CellView view);
	void OnCatch(int cell) override;
	int64_t CoinsAt(int cell) override;
	void SendToSum(int cell, float seconds) override;
	std::optional<Jackpot> JackpotAt(int cell) const override;
	Ref<ReelSymbol> Coin(int cell) const;

	// The cell whose coin is shown by the big symbol.
	static constexpr int CENTRE_CELL = 3 * VaziravurModel::MIDDLE_COLUMN + 1;
};
}
