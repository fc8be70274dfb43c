// Sits at a slot machine with a server of its own, and presses what can be pressed.
#pragma once

#include "SlotsServer.h"

namespace Rivu {
class SlotsPlayer {
public:
	// On the machine's tour, unless it is to be luck.
	explicit SlotsPlayer(const Text &machine, unsigned seed = 1, bool isTour = true);
	~SlotsPlayer();

	void Enter();
	// The connection is lost with all that the server says meanwhile; then he reconnects from the hall.
	void Reconnect();
	// Game and server are killed, and begin anew with the books.
	void Die();
	// False when there is no such button, or it cannot be pressed now.
	static bool Press(const Text &button);
	// Whatever waits for him, the machine's own windows and others that open beside it.
	void PressAll();
	static bool Spin() { return Press("Btn_spinWithAuto"); }
	// Until he may spin for money again. False when the machine stands still for so many seconds.
	bool Settle(float frame = 0.025f, float patience = 200);
	static int64_t ShownCoins();
	int64_t Coins() const { return sandbox->books.Coins(); }
	const Dealer::Played &Played() const { return server->Machine().played; }

	Obj<Sandbox> sandbox = New<Sandbox>();
	SlotsServer *server;
	// Beside the buttons that every machine has: what its own features wait for, and a contest that has ended.
	std::vector<Text> buttons{"btnTurn", "btnCollect", "btnTap", "pick1", "pick2", "pick3", "pick4", "pick5", "pick6", "pick7", "pick8", "pick9", "choice1", "btnLater", "getRewardBtn", "confirmBtn"};

private:
	Text machine;
	int gameId;
};
}
