// The root of a machine: decides what is shown after each answer of the server, and which of its games is played.
#pragma once

#include "ReelGame.h"

namespace NS_SLOTS {
class MachineView : public Component {
public:
	// What it knows of its result: that of its family, or one of its own.
	virtual MachineModel &Model() = 0;
	void OnParseTableCall(Args args);
	virtual void OnEventGameStatusChanged(Args);
	void OnEventSwitchGameType(Args args);
	void OnEventSpecialGameEffect(Args args);
	// The greatest jackpot of held symbols, told before they are paid.
	void OnEventBonusGrandEffect(Args) { Open("GrandJackpot"); }

	// The window that is shown between two games, or none.
	virtual Text WindowFor(SLOTS_SWITCH_GAME_TYPE effect) const;

	void OnCreate() override;
	void OnStart() override;

	// The reels, which play the normal game.
	Ref<ReelGame> game;
	// The templates of the other games; without one the reels play it. A window lies over the reels and goes by itself,
	// anything else takes their place.
	Text freeGame, bonusGame = "BonusGame", fortuneGame = "WheelGame";
	// The window in which the player chooses his free games, where he has to. It says itself which game follows.
	Text chooser;

protected:
	// The win of the reels, and what follows until the end of the spin.
	virtual void QueueWin();
	virtual void ProcessNormalGame();
	virtual void ProcessFreeGame();
	// What follows the last free game.
	virtual void QueueFreeEnd();
	virtual void ProcessBonusGame();
	// Three alike have been picked.
	virtual void ProcessFortuneGame();
	// What has brought the game that holds symbols, and what it pays in the end.
	virtual void QueueBonusSymbols() { Queue("evt_get_bonus_game_effect"); }
	virtual void QueueBonusPayOut() {}
	// What leads to the game of picks.
	virtual void QueueFortuneSymbols() {}
	// All see the scatters before what they bring.
	virtual void QueueScatters();
	virtual void SwitchToGame(SLOTS_GAME_TYPES type);

	static void Queue(const char *evt, Box info = {});
	// What is shown on the way, then the other game.
	virtual void QueueSwitch(SLOTS_SWITCH_GAME_TYPE effect, SLOTS_GAME_TYPES type);
	void RefreshAction();
	// The reels that are played; none in a game without them.
	Ref<ReelGame> Reels() const { return special ? special->Get<ReelGame>() : game; }

	// The player sees where he is before something else opens.
	static constexpr float AFTER_ENTRY = 0.3f;

private:
	void Begin();
	void QueueBonus(SLOTS_SWITCH_GAME_TYPE effect);
	void QueueFortune(SLOTS_SWITCH_GAME_TYPE effect);
	// One of the machine's windows; without it the next thing is shown.
	void Open(const Text &window);
	// False when the reels play it.
	bool OpenGame(SLOTS_GAME_TYPES type);

	// In place of the reels.
	Ref<Node> special;
};
}
