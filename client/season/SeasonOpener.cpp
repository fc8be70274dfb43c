// The season's windows that open by themselves: the ranking for a player who has just entered it, and the result of the last one.
#include "Competitionbi.h"
#include "Competitiondata.h"
#include "client/core/Listen.h"
#include "client/player/Where.h"
#include "client/slots/framework/SlotsModel.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace Rivu {
namespace {
	// New items may bring the player into the ranking: the server's next answer tells.
	PerPlayer<bool> isBaseInfoForDropOnPos = false;

	void OpenRanking()
	{
		if(Competitiondata::isCanShowRank() && Popup::Show(Competitiondata::GetPrefabBundleType(), "rank"))
			Competitionbi::autoOpenRank("pass_threshold");
	}

	void ShowResult()
	{
		// The result waits for the spin to end.
		if(Where::IsAtMachine() && NS_SLOTS::SlotsModel::Inst().IsBusy())
			PopUpQueue::Add(PopUpQueue::RESULT, &ShowResult);
		else if(Competitiondata::endedSeason().selfDoneRankInfo)
			Popup::Show(Competitiondata::GetPrefabBundleType(), "finish");
	}
}

LISTEN_TO(const PropsDropped &) { isBaseInfoForDropOnPos = true; }

LISTEN(Competitiondata::GET_BASE_INFO, Args)
{
	if(Competitiondata::status() != Competitiondata::STATUS_OPEN || !exchange(isBaseInfoForDropOnPos, false))
		return;
	// At a machine, the window could cover automatic spins.
	if(Where::IsAtMachine() || !Competitiondata::CanAutoShowRank())
		return;
	Competitiondata::MarkAutoShown();
	PopUpQueue::Add(PopUpQueue::NEWS, &OpenRanking);
}

LISTEN(Competitiondata::GET_DONE_INFO, Args) { PopUpQueue::Add(PopUpQueue::RESULT, &ShowResult); }
}
