#pragma once

#include "XiaoGeiMu.h"
#include "engine/anim/Animator.h"
#include "engine/scene/Component.h"

namespace Rivu {
// The card in the button beside the table. A tap on it starts a small game: it flies to the middle and turns over, then its game opens.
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
	Routine TurnOver(int cardId);
	// The card has been shown: its game opens.
	void OnAniEnd();
};
}
