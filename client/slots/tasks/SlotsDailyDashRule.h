#pragma once

#include "client/ui/windows/WindowBase.h"

namespace NS_SLOTS {
// The rules of the dash, page by page.
class SlotsDailyDashRule : public WindowBase {
public:
	void OnStart() override;
	void OnBtnLeftArrow() { TurnPages(-1); }
	void OnBtnRightArrow() { TurnPages(1); }

	SharedList<Ref<Node>> Go_rule_list, Go_point_light_list;
	Ref<LabelBase> TMP_text_rule_0_time_desc;

private:
	void RefershRuleContent();
	void TurnPages(int step);

	int ruleIndex = 0;
};

// The rules of the jar.
class SlotsDailyDashFortunejarRule : public WindowBase {
public:
	void OnStart() override;

	Ref<LabelBase> TMP_text_rule, maxCoins;
};
}
