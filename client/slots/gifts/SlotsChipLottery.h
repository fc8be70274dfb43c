// The draw for VIPs: a light runs around twenty prizes. Players who leave early get their prize, too.
#pragma once

#include "SlotsChipLotteryFlash.h"
#include "SlotsChipLotteryModel.h"
#include "client/net/PendingRequest.h"
#include "client/ui/docks/PopupButton.h"
#include "client/ui/tips/ActivityTips.h"
#include "client/ui/windows/WindowBase.h"

namespace NS_SLOTS {
// The button that opens the draw.
class SlotsChipLotteryBtn : public PopupButton {};

// One of the prizes in the ring.
class SlotsChipLotteryItem : public Component {
public:
	void SetItemInfo(const ChipLotteryItem &prize);

	Ref<Image> img;
	Ref<Label> text_count;
	Ref<ActivityTipsPointer> pointerUp;
};

// A player who has won a great prize.
class SlotsChipLotteryStar : public Component {
public:
	void SetLuckyStarInfo(const LuckyStar &star);

	Ref<Image> head, rewardIcon;
	Ref<Label> starName, vip, rewardCount;
};

// The window: the ring of prizes, the bet, and the last lucky players.
class SlotsChipLottery : public WindowBase {
public:
	void OnStart() override;
	void OnInfo();
	void ShowBet();
	void OnReward();
	void OnVipChanged() { SendRequest(); }
	void OnLightStop();

	void OnBtnAdd();
	void OnBtnSub();
	void OnBtnLottery();

	SharedList<Ref<SlotsChipLotteryItem>> lotteryItems;
	SharedList<Ref<SlotsChipLotteryStar>> luckyStars;
	Ref<Label> tips;
	Ref<LabelBase> betNumber;
	Ref<Button> lotteryBtn;
	// Shown in place of the draw's button while no draw is left.
	Ref<Node> shopBtn;
	Ref<SlotsChipLotteryFlash> flashScript;
	// Shines over the prize that was drawn.
	Ref<Node> shine;

private:
	static void SendRequest();
	static void OpenStore();
	Routine Draw();
	void RefreshButton();
	void ShowReward();
	// The place of the drawn prize in the ring.
	int WonCell() const { return std::max(std::min(SlotsChipLotteryModel::drawn().prize.idx, lotteryItems.Size() - 1), 0); }
	// The player has begun a draw, and has not seen its prize yet.
	bool IsDrawing() const { return flashScript->IsOn() || drawRequest.IsPending(); }

	PendingRequest drawRequest;
	Ref<Node> effect;
};
}
