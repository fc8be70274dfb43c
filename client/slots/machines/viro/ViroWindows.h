// The curtain that falls between this machine's games, and what is said before it.
#pragma once

#include "FortuneGame.h"
#include "FreeChooser.h"
#include "SlotsGameRule.h"

namespace NS_SLOTS {
// Behind it the games change. It opens by itself, unless the player first has to choose what it opens on.
class ViroMubu : public SlotsActionWindow {
public:
	void OnStart() override;
	void PlayOpenEffect(Args);

private:
	void GoByItself() override {}
	void Open() { PlayOpenEffect({}); }
	void ShowFreeGameSlector();
};

// Stands before the closed curtain.
class ViroFreeGameSlector : public FreeChooser {
public:
	void OnDestroy() override;

private:
	Routine ShowChoice(int choice) override;
};

// What has been won, and how it adds up: what was in the purses, times what each counts.
class ViroBonusGameWin : public SlotsActionWindow {
public:
	void OnStart() override;

	Ref<Lettering> scatter_multiple, single_multiple;

protected:
	virtual int Collected() const { return SlotsModel::Inst().totalMultiple; }
};
class ViroFreeGameWin : public ViroBonusGameWin {
public:
	void OnStart() override;

	// On the reels alone.
	Ref<Lettering> win_chip;

private:
	int Collected() const override;
};

class ViroFortuneGame : public FortuneGame {};
class ViroFortuneGameSymbol : public FortuneSymbol {};
class ViroFortuneGameWin : public SlotsActionWindow {
public:
	void OnStart() override;

	// From the least jackpot to the greatest.
	List<Ref<Node>> plates;
};

class ViroRule : public GameRule {};
}
