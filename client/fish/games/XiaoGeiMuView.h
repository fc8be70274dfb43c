// The cards that open a small game: one falls out of a fish, flies to whoever has caught it, and waits beside the table.
#pragma once

#include "Component.h"

namespace Rivu {
class MermaidGame;

// In the button beside the table. Its game opens when the card has flown to the middle.
class XiaoGeiMuCard : public Component {
public:
	void OnStart() override { SetCardAnimate(REST); }
	void OnBtnCard();
	void OnGameStart(Args args);
	void SetCardAnimate(int type) { cardAni->SetInt("cardAniType", type); }

	Ref<Animator> cardAni;
	Ref<Node> root;

	enum { REST = 1, DROP, FLY, TO_MERMAID, TO_CHESTS };

private:
	void OnAniEnd();
};

// On its way from a fish.
class XiaoGeiMuCardDrop : public Component {
public:
	void ShowCardDrop(Vec2 at, int seatId);
	void OnFrame() override;

	Ref<Animator> cardAni;

private:
	void ShowCardRotate();
	void Land();

	int seatId = 0;
	bool isLeaving = false;
};

// Over the cannon of somebody who is in a small game.
class MiniGameLogo : public Component {
public:
	void OnStart() override;
	void OnOver(Args args);

	int seatId = 0;
};

class XiaoGeiMuView : public Component {
public:
	void OnDropCard(Args args);
	void OnBossEnd(Args args);
	void OnGameStart(Args args);
	void OnMermaidGame(Args);
	void OnOpenChest(Args);

	Ref<MermaidGame> mermaidGame;
	// The boss whose card waits for the end of his show, and whose it is.
	int fishId = 0, dstSeatId = 0;

private:
	void Drop(Vec2 at, int seatId);
};
}
