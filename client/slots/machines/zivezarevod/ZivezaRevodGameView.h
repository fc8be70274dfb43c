// The machine as a whole: three dragons bring free games, six firecrackers a game of their own.
#pragma once

#include "LineGameView.h"
#include "ZivezaRevodModel.h"

namespace NS_SLOTS {
class ZivezaRevodGameView : public LineGameView {
public:
	LineModel &Model() override { return ZivezaRevodModel::Inst(); }
	void OnCreate() override;
	void OnStart() override;
	void OnEventGameStatusChanged(Args args) override;

private:
	void ProcessNormalGame() override;
	void ProcessFreeGame() override;
	void ProcessBonusGame();
	void SwitchToGame(SLOTS_GAME_TYPES type) override;
	Text WindowFor(SLOTS_SWITCH_GAME_TYPE effect) const override;
	void ShowBonusGame();

	// In place of the reels.
	Ref<Node> bonusGame;
};
}
