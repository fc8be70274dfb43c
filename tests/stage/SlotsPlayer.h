#pragma once

#include "sandbox/slots/SlotsServer.h"

namespace Rivu {
// A player at a slot machine, with a server of its own, who presses whatever can be pressed.
class SlotsPlayer {
public:
	explicit SlotsPlayer(const Text &machine, SlotsServer::Spins spins = SlotsServer::ON_TOUR);
	~SlotsPlayer();

	void Enter();
	// Enters again after the server has started anew, with the same account.
	void ReplaceServer();
	// Loses the connection and all messages of the server meanwhile, then reconnects from the hall.
	void Reconnect();
	// Kills the game and the server, and starts both again with the same account.
	void Restart();
	// Returns false when there is no such button, or when it cannot be pressed now.
	static bool Press(const Text &buttonName);
	// Presses all buttons that wait for the player, in the machine's own windows and in others.
	void PressAll();
	// Plays on until that is so, and presses these buttons meanwhile. Returns false when it takes too long.
	static bool WaitUntil(const std::function<bool()> &condition, const std::vector<Text> &pressed = {});
	static bool Spin() { return Press("Btn_spinWithAuto"); }
	// Presses what waits until the next spin can begin. Returns false when that takes too long.
	bool PlayUntilReady(float frameSeconds = 0.025f, float patienceSeconds = 200);
	// The scene, the machine's status and the open windows: why the next spin can't begin.
	static Text Obstacles();
	static int64_t ShownCoins();
	int64_t Coins() const { return sandbox->account.Coins(); }
	const MachineLogic::Totals &Totals() const { return server->Machine().GetTotals(); }

	Obj<Sandbox> sandbox = New<Sandbox>();
	SlotsServer *server;
	// The buttons of the machines' own features, and of a contest that has ended.
	std::vector<Text> buttons{"btnTurn", "btnCollect", "btnTap", "pick1", "pick2", "pick3", "pick4", "pick5", "pick6", "pick7", "pick8",
		"pick9", "choice1", "btnLater", "getRewardBtn", "confirmBtn"};

private:
	Text machine;
	int gameId;
};
}
