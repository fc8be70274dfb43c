// Lets cards fall out of fish, and opens the small games that they bring.
#pragma once

#include "XiaoGeiMu.h"
#include "client/fish/table/TableEvents.h"
#include "engine/scene/Component.h"

namespace Rivu {
// A logo at the cannon of another player who is in a small game.
class MiniGameLogo : public Component {
public:
	void StandBeside(int playersSeatId);
	void OnGameEnd(const MiniGameEnded &ended) { RemoveFor(ended.seatId); }
	void OnPlayerLeave(const PlayerLeft &player) { RemoveFor(player.seatId); }

private:
	void RemoveFor(int leftSeatId);

	int seatId = 0;
};

// The cards fly to the seats that have caught them. The player's own wait in a button, see XiaoGeiMuCard.
class XiaoGeiMuView : public Component {
public:
	void OnDropCard(const CardDropped &card);
	void OnBossEnd(const BossShowOver &over);
	void OnGameStart(const MiniGameStarted &started);
	void OnMermaidGame();
	void OnOpenChest();

private:
	Routine DropInTurn(Vec2 at, int seatId);
	void Drop(Vec2 at, int seatId);

	// The seats that get a card at the end of a boss's show, by the boss's fish id.
	std::map<int, int> waitingSeats;
};
}
