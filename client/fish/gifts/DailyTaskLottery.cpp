/*
 * Runs the draw of the last box. The button or the end of the countdown sends the claim, and the
 * server's answer brings the index of the prize where the light stops. Finish then shows the gifts
 * and closes the window.
 */
#include "DailyTaskLottery.h"

#include "ActivityDailyTask.h"
#include "GiftSender.h"
#include "client/View.h"
#include "client/core/GameRules.h"
#include "client/rewards/GameReward.h"
#include "client/tables/Readable.h"
#include "client/tables/Tasks.h"
#include "client/ui/requests/RequestButton.h"

using namespace std;

namespace Rivu {
void DailyTaskLottery::OnStart()
{
	for(int i = 0; i < icons.Size(); ++i) {
		// The table counts from 1, the icons from 0: icon 0 shows prize 1.
		if(Obj<Config::DailyQuestLucky> prize = Config::GetDailyQuestLucky(i + 1)) {
			icons.At(i)->sprite = ActivityDailyTask::PictureOf(*prize);
			counts.At(i)->text = prize->number > 0 ? Readable::FormatNumber(ActivityDailyTask::AmountOf(*prize)) : "";
		}
	}
	countdown->text = to_string(seconds);
	CallEvery(&DailyTaskLottery::CountDown, 1);
}

void DailyTaskLottery::OnEvtBigReward(int index)
{
	constexpr int LIGHT_ROUNDS = 4;
	constexpr float RUN_SECONDS = 4, PRIZE_SECONDS = 2;
	// The claim may have come from "Collect all" instead of this window, so the countdown can
	// still be running.
	Cancel(&DailyTaskLottery::CountDown);
	btnGo->interactable = false;
	// In case the player leaves before Finish shows them.
	GameReward::ShowAfter(node, ActivityDailyTask::gifts());
	loopFlash->Run(1, index, LIGHT_ROUNDS, RUN_SECONDS);
	// Comes 4 + 2 = 6 seconds after the answer. While it is pending, IsDrawn keeps OnEvtShow from
	// closing the window, although the box is no longer ready.
	CallIn(&DailyTaskLottery::Finish, RUN_SECONDS + PRIZE_SECONDS);
}

// The server refused: the box belonged to the previous day.
void DailyTaskLottery::OnEvtShow()
{
	if(!IsDrawn() && ActivityDailyTask::StateOfBox(GameRules::LAST_TASK_BOX) != ActivityDailyTask::READY)
		CloseWindow();
}

// Reloads the boxes: this one is open now, even if the player left the draw early.
void DailyTaskLottery::OnHide() { EventCenter::Trigger("evt_daily_task_reload"); }

void DailyTaskLottery::CountDown()
{
	countdown->text = to_string(--seconds);
	if(seconds < 1)
		RequestDraw();
}

void DailyTaskLottery::RequestDraw()
{
	// OnEvtBigReward disables the button, so no further claim goes out once the light runs.
	if(!btnGo->IsInteractable())
		return;
	Cancel(&DailyTaskLottery::CountDown);
	countdown->node->SetActive(false);
	txt->node->SetActive(false);
	RequestButton::Send(btnGo, [] { NetSender::ClaimDailyTaskBox(GameRules::LAST_TASK_BOX); });
}

void DailyTaskLottery::Finish()
{
	GameReward::ShowReward(ActivityDailyTask::gifts());
	CloseWindow();
}

REFLECT(DailyTaskLottery, WindowBase)
{
	FIELDS(loopFlash, icons, counts, btnGo, countdown, txt, seconds);
	METHODS(OnBtnGo);
	ON_EVENT("evt_daily_box_bigreward", OnEvtBigReward);
	ON_EVENT("evt_daily_task_show_mainview", OnEvtShow);
}
}
