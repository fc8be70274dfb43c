#pragma once

#include "client/messages/MsgGiftItem.h"
#include "client/slots/messages/Slots.h"
#include "client/ui/WindowBase.h"

namespace NS_SLOTS {
// A task of the daily dash is done: a short banner first, then the reward.
class SlotsDailyDashCompleteStart : public WindowBase {
public:
	void OnStart() override;
	// Called at the end of the banner's clip.
	void OnShowEnd() { CloseWindow(); }

protected:
	void OnHide() override;
};

// The player takes the reward by a tap, or gets it after a while. The next task stands below.
class SlotsDailyDashComplete : public WindowBase {
public:
	void OnStart() override;
	void OnBtnContinue() { Collect(); }

	Ref<LabelBase> title, TMP_item1_count, TMP_item2_count;
	Ref<Node> Go_next;
	Ref<LabelBase> TMP_next_task;

protected:
	void OnHide() override;

private:
	void Collect();

	Rewards paid;
};
}
