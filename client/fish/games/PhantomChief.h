// The small game of the chests: one of them is opened, and a wheel multiplies what was in it.
#pragma once

#include "MiniGame.h"
#include "XiaoGeiMu.h"
#include "engine/anim/Animator.h"

namespace Rivu {
class CountUpLabel;

// A chest.
class PhantomChiefBox : public Component {
public:
	// How the chest opens: states of its animator.
	enum State { OPENS_OTHER = 1, OPENS_CHOSEN };

	void OnBtnBox();
	void Open(int64_t coins, State state);

	Ref<Animator> ani;
	// Place of the chest, as the server reads it.
	Text idx;
	Ref<LabelBase> textScore;
};

// The window with the five chests, then the wheel.
class PhantomChief : public MiniGame {
public:
	void OnStart() override;
	void OnDisable() override;
	void OnBtnStart();
	void OnDrawn(const CardDrawn &card);
	void OnSpinOver(const ChestWheelSpun &spun);

	SharedList<Ref<PhantomChiefBox>> boxes;
	Ref<CountUpLabel> textScore;
	// The side with the chests.
	Ref<Node> part1;
	// The side with the wheel.
	Ref<Node> part2;
	// Appears with the final sum.
	Ref<Node> won;
	Ref<Image> spin;
	Ref<Button> btnStart;
	Ref<Animator> ani;

private:
	// States of the window's animator.
	enum State { SHOWS_WHEEL = 1, HIDES_WHEEL };

	// Opens the chosen chest, then the others, and ends with the wheel.
	Routine OpenChests(CardDrawn chosen);
	void OpenOthers(const CardDrawn &chosen);
	void TurnWheelTo(int slot);
	void RainCoins();
	void HideWheel();
	void ShowWin() { ShowTotalWin(totalWin); }

	// What the wheel makes of the coins in the chosen chest.
	int64_t totalWin = 0;
};

// Forty coins that leap up and fall.
class PhantomChiefGoldRain : public Component {
public:
	void OnStart() override;
};
}
