#pragma once

#include "engine/scene/Component.h"

namespace NS_SLOTS {
// The corner of the bar: the machine's rules, or the daily dash once it is open.
class SlotsGameUIBottomLeft : public Component {
public:
	void OnStart() override { ShowEntry(); }
	void OnBtnRule();
	void OnLevelUpEnd();
	void ShowEntry();
	void OnDailyTaskAnim();

	Ref<Node> Go_btnRule, Go_dialyDashInGame;

private:
	// The daily dash stands there, in place of the rules.
	bool showsDailyDash = false;
};
}
