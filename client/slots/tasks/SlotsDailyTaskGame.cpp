/*
 * Shows the running task's progress beside the reels and puts the missions button into the dock of
 * the game. It draws what the model holds, then redraws whenever the model's events tell of news,
 * and a tick each second asks for new tasks once the day is over.
 */
#include "SlotsDailyTaskGame.h"

#include "SlotsMissionModel.h"
#include "SlotsTaskSender.h"
#include "client/View.h"
#include "client/slots/framework/SlotsActionMgr.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/ui/docks/Dock.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace NS_SLOTS {
void SlotsDailyTaskGame::OnStart()
{
	SlotsMsgFactory::SlotsDailyTaskGetInfo();
	// Draws the known state without waiting for the answer, whose event leads back to
	// ShowProgress.
	ShowProgress();
	CallEvery(&SlotsDailyTaskGame::Tick, 1);
}

void SlotsDailyTaskGame::OnEventUpdatePrgress()
{
	gauge->MoveTo(SlotsMissionModel::TaskFraction());
	ShowIcons();
	SlotsActionMgr::Inst().refreshActionArray();
}

void SlotsDailyTaskGame::OnBtnTask() { Popup::Show("slots_mission", "mission"); }

void SlotsDailyTaskGame::ShowProgress()
{
	// The model clears the progress once all tasks are claimed, which gives a fraction of 0, so
	// the full gauge is set explicitly.
	gauge->Set(SlotsMissionModel::allTaskComplete() ? 1 : SlotsMissionModel::TaskFraction());
	ShowIcons();
}

void SlotsDailyTaskGame::ShowIcons()
{
	iconComplete->SetActive(SlotsMissionModel::allTaskComplete());
	iconGift->SetActive(!SlotsMissionModel::allTaskComplete());
	// With 49 of 50 done the fraction is 0.98 and the mark stays hidden; with 50 of 50 it appears.
	claim->SetActive(!SlotsMissionModel::allTaskComplete() && SlotsMissionModel::TaskFraction() >= 1);
}

// A new day brings new tasks.
void SlotsDailyTaskGame::Tick() { SlotsTaskSender::RenewMissions(); }

REFLECT(SlotsDailyTaskGame, Component)
{
	FIELDS(gauge, iconGift, iconComplete, claim);
	METHODS(OnBtnTask);
	ON_EVENT("evt_update_task_progress", OnEventUpdatePrgress);
	ON_EVENT("evt_update_daily_task_info", OnEventUpdateTaskInfo);
}

class DockMissionsInGame : public Rivu::Dock {
public:
	DockMissionsInGame() : Dock("slots_mission", "ring", RightEdge, 1) {}
	void OnStart() override { Show(); }
};

DOCK(DockMissionsInGame, "slots_game") {}
}
