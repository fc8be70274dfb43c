#pragma once

#include "AttentionCue.h"

namespace Rivu {
// Leads to the draw.
class LotteryDraw : public Component {
public:
	virtual void OnBtnLottery();
};

// Beside the table: what the player's bonus fish have put into his pool, and how many more he needs for a draw. It slides
// in when that has grown, and stays when he has opened it.
class GameUILottery : public LotteryDraw {
public:
	void OnStart() override;
	void OnFrame() override;
	void OnBtnLottery() override;
	void OnBtnShowLottery();
	void OnBankrupt(Args args);
	void OnGrown(Args);
	void OnDrawn(Args) { Init(); }

	Ref<Animator> animator;
	Ref<AttentionCue> panel;
	Ref<Node> group_fish;
	Ref<LateTaps> late;
	Ref<Slider> sliderFish;
	Ref<Lettering> fishNum, poolChip, textLottery;
	Ref<Node> particle;

private:
	void Init();
	Routine RollNumber(int64_t from, int64_t dest);
	void ShowPanel(bool autoHide);
	void HidePanel();

	bool isShow = false;
	// So long it is to be seen yet.
	float stays = 0;
	// What the pool's text shows or is on its way to.
	int64_t curJackPot = 0;
};
}
