// The curtain between the games of Fortune Bowl, and the windows before it.
#pragma once

#include "client/slots/framework/SlotsGameRule.h"
#include "client/slots/games/FreeChooser.h"
#include "client/slots/games/MachineJackpots.h"
#include "client/slots/ways/FortuneGame.h"

namespace NS_SLOTS {
// The games change behind the curtain. It opens by itself, unless the player has to choose a game first.
class ViroMubu : public SlotsActionWindow {
public:
	void OnStart() override;
	void PlayOpenEffect() { OpenCurtain(); }

private:
	void ActForPlayer() override {}
	void OpenCurtain();
	void ShowFreeGameSlector();
};

// The choice before the closed curtain.
class ViroFreeGameSlector : public FreeChooser {
private:
	void OnHide() override;
	Routine ShowChoice(int choice) override;
};

// Shows the win and its calculation: the numbers of the purses, times the worth of one.
class ViroBonusGameWin : public SlotsActionWindow {
public:
	void OnStart() override;

	Ref<LabelBase> scatter_multiple, single_multiple;

protected:
	virtual int PurseSum() const { return SlotsModel::Inst().lastResult().totalMultiple; }
};

// Shows the win of the free games, where the reels win, too.
class ViroFreeGameWin : public ViroBonusGameWin {
public:
	void OnStart() override;

	// The win of the reels alone.
	Ref<LabelBase> win_chip;

private:
	int PurseSum() const override;
};

class ViroFortuneGame : public FortuneGame {};
class ViroFortuneGameSymbol : public FortuneSymbol {};

// The jackpot that the bowl has paid.
class ViroFortuneGameWin : public JackpotWindow {
	std::optional<WonJackpot> FindJackpot() const override;
};

class ViroRule : public GameRule {};
}
