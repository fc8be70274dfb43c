#pragma once

#include "client/slots/messages/Slots.h"
#include "client/ui/windows/WindowBase.h"

namespace NS_SLOTS {
// The pass of the daily dash, and the boards that tell its rules.
class SlotsDailyDashPass : public WindowBase {
public:
	void OnStart() override;
	void OnBtnBuyPass();
	void OnEvtBuyPass(Args) { CloseWindow(); }
	// Closes the window when the track has ended.
	void Tick();

	Ref<LabelBase> TMP_text_get, TMP_text_fortune, TMP_text_pass, TMP_text_coin_count, TMP_price;

private:
	int64_t endTime = 0;
};

// The rules of the dash, page by page.
class SlotsDailyDashRule : public WindowBase {
public:
	void OnStart() override;
	void OnBtnLeftArrow() { TurnPages(-1); }
	void OnBtnRightArrow() { TurnPages(1); }

	List<Ref<Node>> Go_rule_list, Go_point_light_list;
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
