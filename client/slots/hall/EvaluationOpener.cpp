// When the game asks the player for an opinion: after a great win or another great moment.
#include "client/account/SlotsFbFuncModel.h"
#include "client/core/Listen.h"
#include "client/slots/framework/SlotsModel.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/windows/Popup.h"

namespace NS_SLOTS {
LISTEN("evt_opinion_wanted")
{
	PopUpQueue::Add(PopUpQueue::NEWS, [] { Popup::Show("slots_evaluation", "evaluation"); });
}

LISTEN("evt_big_win_end", int64_t coins)
{
	if(SlotsModel::Inst().IsMegaWin(coins))
		SlotsFbFuncModel::PopUpEvaluation();
}

LISTEN("lottery_result_end") { SlotsFbFuncModel::PopUpEvaluation(); }
LISTEN("evt_great_moment") { SlotsFbFuncModel::PopUpEvaluation(); }
}
