/*
 * Shows the spin count of the current bet and reminds the player of a count left behind at
 * another. Enabling, a new bet and a new result all lead to ShowCount, which compares the new
 * values with the stored ones.
 */
#include "RezivivEdodGameTip.h"

#include "RezivivEdodModel.h"
#include "client/View.h"
#include "client/core/MachineRules.h"
#include "client/core/Numbers.h"

using namespace std;

namespace NS_FORTUNE_WILD {
void RezivivEdodGameTip::ShowCount()
{
	const int previousCount = exchange(count, RezivivEdodModel::Inst().frames().normal_spin_cnt);
	CurLabel->text = to_string(count);
	anim->Play(count >= LionGoldRules::WILD_FRAME_SPINS ? "GameTip_wait" : "New State");
	const int64_t previousBet = exchange(bet, SlotsModel::Inst().GetBetPower());
	// A bet left with 0 spins, or with all of them done, gives no reminder. Returning to the
	// reminded bet hides the tip.
	if(previousBet != bet && previousCount > 0 && previousCount < LionGoldRules::WILD_FRAME_SPINS)
		ShowFramesTip(previousBet);
	else if(bet == remindedBet)
		tips->node->SetActive(false);
}

// Each bet has gold frames of its own.
void RezivivEdodGameTip::ShowFramesTip(int64_t otherBet)
{
	remindedBet = otherBet;
	tipsBet->text = Numbers::Format(otherBet);
	tips->node->SetActive(true);
	tips->Play("show");
}

REFLECT(RezivivEdodGameTip, Component)
{
	FIELDS(CurLabel, anim, tips, tipsBet);
	ON_EVENT("evt_change_bet_ok", ModifyGameTipCurLabel);
	ON_EVENT(REZIVIVEDOD_EVENT_TYPE::EVT_FORTUNE_WILD_SETUP_RES_OK, ModifyGameTipCurLabel);
}
}
