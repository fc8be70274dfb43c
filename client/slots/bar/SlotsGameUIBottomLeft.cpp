#include "SlotsGameUIBottomLeft.h"

#include "client/core/EventCenter.h"
#include "client/models/SlotsLevelModel.h"
#include "client/slots/framework/SlotsActionMgr.h"
#include "client/ui/windows/Popup.h"

namespace NS_SLOTS {
void SlotsGameUIBottomLeft::OnBtnRule() { Popup::Show("slots_common_game_rule", "Rule"); }

// The new level may have opened the daily dash.
void SlotsGameUIBottomLeft::OnLevelUpEnd()
{
	if(SlotsLevelModel::Inst().IsDailyDashOpen() && !showsDailyDash)
		EventCenter::Trigger("evt_daily_dash_unlock");
}

// While the daily dash button is hidden, no other listener starts the next action.
void SlotsGameUIBottomLeft::OnDailyTaskAnim()
{
	if(!showsDailyDash)
		SlotsActionMgr::Inst().refreshActionArray();
}

void SlotsGameUIBottomLeft::ShowEntry()
{
	showsDailyDash = SlotsLevelModel::Inst().IsDailyDashOpen();
	Go_btnRule->SetActive(!showsDailyDash);
	Go_dialyDashInGame->SetActive(showsDailyDash);
}

REFLECT(SlotsGameUIBottomLeft, Component)
{
	FIELDS(Go_btnRule, Go_dialyDashInGame);
	METHODS(OnBtnRule);
	ON_EVENT("evt_level_up_end", OnLevelUpEnd);
	// The daily dash button requests its tasks itself when it appears.
	ON_EVENT("evt_daily_dash_unlock", ShowEntry);
	ON_EVENT("evt_daily_task_update_anim_start", OnDailyTaskAnim);
}
}
