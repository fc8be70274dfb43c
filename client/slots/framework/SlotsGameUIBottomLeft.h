#pragma once

#include "Component.h"

namespace NS_SLOTS {
// The corner of the bar: the machine's rules, or the way to the daily tasks once these are open.
class SlotsGameUIBottomLeft : public Component {
public:
	void OnStart() override { ShowEntry(); }
	void OnBtnRule();
	void OnEventDailyDashUnlock(Args);
	void OnEventDailyTaskAnim(Args);

	Ref<Node> Go_btnRule, Go_dialyDashInGame;
	// The hall knows it from the player's level.
	static inline bool hasDailyDash = false;

private:
	void ShowEntry();
};
}
