#pragma once

#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// A new player's gifts for three days, and above them a ticker with the gifts of other players.
class ThreeDayGift : public WindowBase {
public:
	void OnStart() override;
	void OnRefresh() { ShowGifts(); }
	void OnBtnGetReward();
	// The player has closed the reward window.
	void OnRewardClose();

	// The pictures of the design with a goddess's chest.
	Ref<Node> img_ly, img_title_ly;
	// The pictures of the usual design.
	Ref<Node> img_fish, img_title_fish;
	Ref<Node> btnGetReward, btnNextDay;
	// For each day: shown on the gift that can be claimed, and on those that were.
	SharedList<Ref<Node>> todayMarks, claimedMarks;
	// The line of the ticker.
	Ref<LabelBase> txt_1;

private:
	void ShowGifts();
	Routine MoveAnim();
};
}
