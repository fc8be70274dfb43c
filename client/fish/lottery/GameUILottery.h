#pragma once

#include "client/fish/panels/LateTapGuard.h"
#include "client/fish/places/TablePrompt.h"

namespace Rivu {
// A button that opens the window of the lottery.
class LotteryButton : public Component {
public:
	virtual void OnBtnLottery();
};

// The lottery panel beside the table: the prize pool, and the bonus fish caught towards a draw. It slides in when the pool
// grows, and stays when the player has opened it.
class GameUILottery : public LotteryButton {
public:
	void OnStart() override;
	void OnFrame() override;
	void OnBtnLottery() override;
	void OnBtnShowLottery();
	void OnBankrupt(int seatId);
	void OnGrown();
	void Init();

	Ref<Animator> animator;
	Ref<TablePrompt> panel;
	// The fish that are still to be caught, until the lottery is ready.
	Ref<Node> group_fish;
	Ref<LateTapGuard> lateTapGuard;
	Ref<Slider> sliderFish;
	Ref<LabelBase> fishNum, poolChip, textLottery;
	// Sparkles while the lottery is ready.
	Ref<Node> particle;

private:
	static constexpr float SHOWN_SECONDS = 3;

	Routine RollNumber(int64_t from, int64_t to);
	// Without a time, the panel stays until the player closes it.
	void ShowPanel(std::optional<float> seconds = {});
	void HidePanel();
	void Explain();

	// Seconds until the panel closes by itself, if it does.
	std::optional<float> secondsToClosing;
	// The amount that the pool's text shows or rolls to.
	int64_t curJackPot = 0;
};
}
