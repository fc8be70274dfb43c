#pragma once

#include "MsgGiftItem.h"

namespace Rivu {
// Beside the table: what the player's bonus fish have put into his pool, and how many more he needs for a draw. It slides
// in when that has grown.
class GameUILottery : public Component {
public:
	void OnStart() override;
	void OnDestroy() override;
	void OnBtnLottery();
	void OnBtnShowLottery();
	void OnCatchSuccess(Args args);
	void OnCatchBoss(Args args);
	void OnBossEnd(Args args);
	void OnBankrupt(Args args);
	void OnLotteryResult(Args args);

	Ref<Animator> animator;
	Ref<Node> group_fish;
	Ref<Slider> sliderFish;
	Ref<Lettering> fishNum, poolChip, textLottery;
	Ref<Node> particle;

private:
	// What an own catch of that kind adds to the pool; none for all else, and for one that has been counted.
	template <class Caught> std::optional<int64_t> Share(const Caught &caught, int fishType);
	static void Grow(int64_t share);
	void Init();
	Routine RollNumber(int64_t from, int64_t dest);
	void ShowPanel(bool autoHide);
	void HidePanel();

	bool isShow = false;
	int lastFishId = 0;
	// What the pool's text shows or is on its way to.
	int64_t curJackPot = 0;
	// Bosses count when their show is over.
	std::map<int, int64_t> bossChipDic;
};
}
