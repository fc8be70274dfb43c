#pragma once

#include "ReelGame.h"
#include "client/slots/framework/MachineSounds.h"
#include "client/wallet/Wallet.h"

namespace NS_SLOTS {
// The root of a machine: decides what is shown after each reply of the server, and which game is played.
class MachineView : public Component {
public:
	// The model that reads the results: the one of its family, or the machine's own.
	virtual MachineModel &Model() = 0;
	// Finds the machine's sounds, which lie in this bundle.
	virtual MachineSounds::Finder SoundFinder() const { return MachineSounds::CommonFile; }
	virtual Text AudioBundle() const { return Slots::Bundle("audio"); }
	void OnParseTableCall(const Json &reply);
	virtual void OnEventGameStatusChanged();
	virtual void SwitchToGame(SLOTS_GAME_TYPES type);
	void OnSpecialGameEffect(SLOTS_SWITCH_GAME_TYPE effect);
	// Shows the grand jackpot of a full board before its symbols are paid.
	void OnBonusGrandEffect() { OpenWindow("GrandJackpot"); }

	// The window that is shown between two games, or an empty name.
	virtual Text WindowFor(SLOTS_SWITCH_GAME_TYPE effect) const;

	void OnCreate() override;
	void OnStart() override;
	void OnDestroy() override { MachineModel::SetCurrent(nullptr); }

	// The reels of the normal game.
	Ref<ReelGame> game;
	// The templates of the other games. An empty one: the reels play that game. A SlotsActionWindow lies over the reels and closes itself;
	// any other template takes their place.
	Text freeGame;
	Text bonusGame = "BonusGame";
	Text fortuneGame = "WheelGame";
	// The window in which the player chooses between free games, if there is one. It queues the next game itself.
	Text chooser;

protected:
	// Queue the win of the reels, then all that follows until the end of the spin.
	virtual void QueueWin();
	virtual void ProcessNormalGame();
	virtual void ProcessFreeGame();
	// Queues the end of the free games when none are left.
	virtual void QueueFreeEnd();
	virtual void ProcessBonusGame();
	// Ends the fortune game once three of a kind are picked.
	virtual void ProcessFortuneGame();
	// Queue the symbols that have won the bonus game, and its payout at the end.
	virtual void QueueBonusSymbols() { Queue("evt_get_bonus_game_effect"); }
	virtual void QueueBonusPayOut() {}
	// Queues the symbols that have won the fortune game.
	virtual void QueueFortuneSymbols() {}
	// Queues the scatters before the feature that they have won.
	virtual void QueueScatters();

	static void Queue(const char *event, Variant info = {});
	// Queues the window between two games, then the next game.
	virtual void QueueSwitch(SLOTS_SWITCH_GAME_TYPE effect, SLOTS_GAME_TYPES type);
	void StartNextAction();
	// Keeps coins out of the displayed wallet that a feature has paid before the player came back. The scene around the machine ends that.
	void HoldEarlierWins(int64_t coins) { Wallet::BeginSpin(node->Parent(), coins); }
	// The reels in play; none in a game without reels.
	Ref<ReelGame> Reels() const { return otherGame ? otherGame->Get<ReelGame>() : game; }

	// The player can look around before anything else opens.
	static constexpr float ENTRY_SECONDS = 0.3f;

private:
	void StartQueue();
	void QueueBonus(SLOTS_SWITCH_GAME_TYPE effect);
	void QueueFortune(SLOTS_SWITCH_GAME_TYPE effect);
	// Opens one of the machine's windows; without it the next action starts.
	void OpenWindow(const Text &window);
	Text TemplateOf(SLOTS_GAME_TYPES type) const;
	// False when the game has no template.
	bool OpenGame(SLOTS_GAME_TYPES type);

	// The game that replaces the reels.
	Ref<Node> otherGame;
};
}
