#include "RezivivEdodGameTip.h"

#include "MachineRules.h"
#include "RezivivEdodModel.h"
#include "View.h"

namespace NS_FORTUNE_WILD {
void RezivivEdodGameTip::ModifyGameTipCurLabel(Args)
{
	int count = RezivivEdodModel::Inst().normal_spin_cnt;
	CurLabel->text = std::to_string(count);
	anim->Play(count >= MachineRules::FRAMES_TURN_WILD ? "GameTip_wait" : "New State");
}

REFLECT(RezivivEdodGameTip, Component)
{
	FIELDS(CurLabel, anim);
	HEARS("evt_change_bet_ok", ModifyGameTipCurLabel);
	HEARS(REZIVIVEDOD_EVENT_TYPE::EVT_FORTUNE_WILD_SETUP_RES_OK, ModifyGameTipCurLabel);
}
}
