#include "SlotsGameUIBottomLeft.h"

#include "EventCenter.h"
#include "Popup.h"
#include "SlotsActionMgr.h"
#include "SlotsAudio.h"
#include "SlotsLevelModel.h"

namespace NS_SLOTS {
void SlotsGameUIBottomLeft::ShowEntry()
{
	bool hasDailyDash = SlotsLevelModel::Inst().task_system_open;
	Go_btnRule->SetActive(!hasDailyDash);
	Go_dialyDashInGame->SetActive(hasDailyDash);
}

void SlotsGameUIBottomLeft::OnBtnRule()
{
	Popup::Show("slots_common_game_rule", "Rule");
	SlotsAudio::PlayEffect("ui_click");
}

// The entry asks for its tasks when it comes.
void SlotsGameUIBottomLeft::OnEventDailyDashUnlock(Args) { ShowEntry(); }

// The server says by a new level whether they are open.
void SlotsGameUIBottomLeft::OnEventLevelUpEnd(Args)
{
	if(SlotsLevelModel::Inst().task_system_open && Go_btnRule->IsActive())
		EventCenter::Trigger("evt_daily_dash_unlock");
}

// Without an entry there is nothing to move, and nobody else asks for the next thing.
void SlotsGameUIBottomLeft::OnEventDailyTaskAnim(Args)
{
	if(Go_btnRule->IsActive())
		SlotsActionMgr::Inst().refreshActionArray();
}

REFLECT(SlotsGameUIBottomLeft, Component)
{
	FIELDS(Go_btnRule, Go_dialyDashInGame);
	METHODS(OnBtnRule);
	HEARS("evt_level_up_end", OnEventLevelUpEnd);
	HEARS("evt_daily_dash_unlock", OnEventDailyDashUnlock);
	HEARS("evt_daily_task_update_anim_start", OnEventDailyTaskAnim);
}
}
