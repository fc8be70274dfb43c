#pragma once

#include "TimeAway.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "client/ui/windows/WindowBase.h"

namespace NS_SLOTS {
// Sends the player to the fan page, for a gift.
class SlotsNoticeFanpage : public WindowBase {
public:
	void OnStart() override { ShowButtonOrThanks(); }
	void OnAppPause(bool isAway) override;
	void OnBtnGotoFanpage();
	void OnReward(const Rewards &rewards);

	Ref<Node> clickBtn;
	// Takes the button's place once the page was visited.
	Ref<Node> notClick, tips;

private:
	void ShowButtonOrThanks();

	TimeAway gotoFanpage;
};
}
