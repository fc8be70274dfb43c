#pragma once

#include "client/core/Moment.h"
#include "client/slots/messages/Slots.h"
#include "client/ui/windows/WindowBase.h"

namespace NS_SLOTS {
// Sells the pass of the daily dash.
class SlotsDailyDashPass : public WindowBase {
public:
	void OnStart() override;
	void OnBtnBuyPass();
	void OnEvtBuyPass() { CloseWindow(); }

	Ref<LabelBase> TMP_text_get, TMP_text_fortune, TMP_text_pass, TMP_text_coin_count, TMP_price;

private:
	// Closes the window when the track has ended.
	void Tick();

	Moment endTime = Moment::NONE;
};
}
