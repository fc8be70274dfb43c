// The curtain that falls between this machine's games, and what is said before it.
#pragma once

#include "FortuneGame.h"
#include "FreeChooser.h"

namespace NS_SLOTS {
// The choice stands before the closed curtain, which opens on the game that was chosen.
class ViroFreeGameSlector : public FreeChooser {
private:
	Routine ShowChoice(int choice) override;
};
class ViroMubu : public SlotsActionWindow {};

// What has been won, and how it adds up.
class ViroFreeGameWin : public SlotsActionWindow {
public:
	void OnStart() override;

	Ref<Lettering> single_multiple;
};
class ViroBonusGameWin : public SlotsActionWindow {
public:
	void OnStart() override;

	Ref<Lettering> single_multiple;
};

class ViroFortuneGame : public FortuneGame {};
class ViroFortuneGameSymbol : public FortuneSymbol {};
class ViroFortuneGameWin : public SlotsActionWindow {
public:
	void OnStart() override;

	// From the least jackpot to the greatest.
	List<Ref<Node>> plates;
};
}
