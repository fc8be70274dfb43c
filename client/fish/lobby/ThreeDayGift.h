#pragma once

#include "WindowBase.h"

namespace Rivu {
// A new player's gifts, one a day, and above them what others have found in theirs.
class ThreeDayGift : public WindowBase {
public:
	void OnStart() override;
	void OnRefresh(Args);
	void OnBtnGetReward();
	// The player has seen what was in it.
	void OnRewardClose(Args);

	// One for each of the window's two faces.
	Ref<Node> img_ly, img_title_ly, img_fish, img_title_fish;
	Ref<Node> btnGetReward, btnNextDay;
	// By the days: the one that is due, and those that were taken.
	List<Ref<Node>> anims, masks;
	Ref<Lettering> txt_1;

private:
	Routine MoveAnim();
};
}
