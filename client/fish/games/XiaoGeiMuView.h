// The cards that open a small game. A card falls out of a fish, flies to the seat that has caught it, and waits beside the table.
#pragma once

#include "XiaoGeiMu.h"
#include "client/fish/table/TableEvents.h"
#include "engine/anim/Animator.h"
#include "engine/scene/Component.h"

namespace Rivu {
// The card in the button. It flies to the middle, then its game opens.
class XiaoGeiMuCard : public Component {
public:
	// States of the animator.
	enum State { REST = 1, DROP, FLY, TO_MERMAID, TO_CHESTS };

	void OnStart() override { SetCardAnimate(REST); }
	void OnBtnCard();
	void OnGameStart(const MiniGameStarted &started);

	Ref<Animator> cardAni;
	Ref<Node> root;

private:
	void SetCardAnimate(State state) { cardAni->SetInt("cardAniType", state); }
	Routine StartAfterBoss();
	void OnAniEnd();
	Routine OpenGame();
};

// A card on its way from a fish to the seat.
class XiaoGeiMuCardDrop : public Component {
public:
	void ShowCardDrop(Vec2 at, int newSeatId);
	void OnFrame() override;

	Ref<Animator> cardAni;

private:
	void ShowCardRotate();
	void Land();

	int seatId = 0;
};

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

// Lets cards fall, and opens the games.
class XiaoGeiMuView : public Component {
public:
	void OnDropCard(const CardDropped &card);
	void OnBossEnd(const BossShowOver &over);
	void OnGameStart(const MiniGameStarted &started);
	void OnMermaidGame(Args);
	void OnOpenChest(Args);

private:
	Routine DropInTurn(Vec2 at, int seatId);
	void Drop(Vec2 at, int seatId);

	// The seats that get a card at the end of a boss's show, by the boss's fish id.
	std::map<int, int> waitingSeats;
};
}
