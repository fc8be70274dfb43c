/*
 * Shows the count of spins for the current bet, and a tip about a bet that was left with frames
 * waiting. One handler serves enabling, a change of bet and a new result, and tells them apart by
 * the values it kept from the last call.
 */
#include "RezivivEdodGameTip.h"

#include "MachineRules.h"
#include "Numbers.h"
#include "RezivivEdodModel.h"
#include "View.h"

namespace NS_FORTUNE_WILD {
void RezivivEdodGameTip::ModifyGameTipCurLabel(Args)
{
	// Keeps the count of the old bet before the new one replaces it. If it lies between 0 and
	// WILD_FRAME_SPINS, a change from a bet of 100 to 200 brings up the tip for 100; going back
	// hides it if the count at 200 is still 0.
	int left = std::exchange(count, RezivivEdodModel::Inst().normal_spin_cnt);
	CurLabel->text = std::to_string(count);
	anim->Play(count >= MachineRules::WILD_FRAME_SPINS ? "GameTip_wait" : "New State");
	int64_t before = std::exchange(bet, SlotsModel::Inst().GetBetPower());
	if(before != bet && left > 0 && left < MachineRules::WILD_FRAME_SPINS)
		ShowFramesTip(before);
	else if(bet == waiting)
		tips->node->SetActive(false);
}

// Each bet has gold frames of its own.
void RezivivEdodGameTip::ShowFramesTip(int64_t at)
{
	waiting = at;
	tipsText->text = Texts::Format(Config::Str("string_rezivivedod_frames_wait"), {Numbers::Format(at)});
	tips->node->SetActive(true);
	tips->Play("show");
}

REFLECT(RezivivEdodGameTip, Component)
{
	FIELDS(CurLabel, anim, tips, tipsText);
	ON_EVENT("evt_change_bet_ok", ModifyGameTipCurLabel);
	ON_EVENT(REZIVIVEDOD_EVENT_TYPE::EVT_FORTUNE_WILD_SETUP_RES_OK, ModifyGameTipCurLabel);
}
}
