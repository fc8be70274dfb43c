#pragma once

#include "MsgGiftItem.h"
#include "Slots.h"
#include "WindowBase.h"

namespace NS_SLOTS {
// A task of the daily dash is done: a short banner first, then what it has brought.
class SlotsDailyDashCompleteStart : public WindowBase {
public:
	void OnStart() override;
	// Its clip calls it at the end.
	void OnShowEnd() { CloseWindow(); }

protected:
	void OnHide() override;
};

// One tap takes it, and whoever is away from the machine gets it after a while. What comes next stands below.
class SlotsDailyDashComplete : public WindowBase {
public:
	void OnStart() override;
	void OnBtnContinue();

	Ref<Lettering> title, TMP_item1_count, TMP_item2_count;
	Ref<Node> Go_next;
	Ref<Lettering> TMP_next_task;

protected:
	void OnHide() override;

private:
	Rewards won;
};
}
